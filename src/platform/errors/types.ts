export interface ErrorWatch {
  /** Tells of every uncaught script error, before whoever handled them so far. */
  onUncaughtError: (listener: (error: unknown, isFatal: boolean) => void) => void;
}
