export interface KeepAwake {
  /**
   * Keeps the display on until the returned function is called, which each caller does once. Has no
   * effect on devices that don't support it.
   */
  keepAwake: () => () => void;
}
