interface Options {
  /** Runs the operation at once or not at all. */
  ifAvailable?: boolean;
}

/** Runs the operation once no other window of the app runs one with this name. */
export async function withWindowLock(
  name: string,
  operation: () => Promise<void>,
  options: Options = {},
): Promise<void> {
  // Missing in old browsers and without HTTPS.
  if (!("locks" in navigator)) return operation();
  await navigator.locks.request(name, options, (lock) => (lock ? operation() : undefined));
}
