export interface ScreenReader {
  /** False if the platform doesn't reveal whether a screen reader is running. */
  TELLS_WHETHER_RUNNING: boolean;
  /**
   * Reports whether a screen reader is running, now and at each change. Returns a function to
   * unsubscribe.
   */
  watchScreenReader: (listener: (running: boolean) => void) => () => void;
  /** Makes the screen reader speak a text. */
  announce: (text: string) => void;
}
