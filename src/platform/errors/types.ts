export interface ErrorWatch {
  /** Calls the listener for every uncaught script error; existing handlers still run. */
  onUncaughtError: (listener: (error: unknown, isFatal: boolean) => void) => void;
}
