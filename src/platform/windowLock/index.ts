/** Phones have one window. */
export const withWindowLock = (_name: string, operation: () => Promise<void>) => operation();
