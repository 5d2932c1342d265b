export interface ScreenReader {
  /** Tells whether a screen reader runs, now and at each change; returns the way to stop. */
  watchScreenReader: (listener: (running: boolean) => void) => () => void;
  /** Has the screen reader say what has just changed. */
  announce: (text: string) => void;
}
