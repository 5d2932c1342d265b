/** Phones have one window. */
export const withWindowLock = (
  _name: string,
  operation: () => Promise<void>,
  _options?: { ifAvailable?: boolean },
) => operation();
