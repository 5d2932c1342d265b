export interface KeepAwake {
  /**
   * Keeps the display on until the returned function is called. Each caller needs its own tag. Has
   * no effect on devices that don't support it.
   */
  keepAwake: (tag: string) => () => void;
}
