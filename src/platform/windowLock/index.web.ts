/** Runs the operation once no other window of the app runs one with this name. */
export const withWindowLock = (name: string, operation: () => Promise<void>): Promise<void> =>
  // Missing in old browsers and without HTTPS.
  "locks" in navigator ? navigator.locks.request(name, operation) : operation();
