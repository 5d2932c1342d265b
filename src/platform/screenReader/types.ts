export interface ScreenReader {
  /** False where a device keeps to itself whether a screen reader runs. */
  TELLS_WHETHER_RUNNING: boolean;
  /** Tells whether a screen reader runs, now and at each change; returns the way to stop. */
  watchScreenReader: (listener: (running: boolean) => void) => () => void;
  /** Has the screen reader say what has just changed. */
  announce: (text: string) => void;
}
