export interface KeepAwake {
  /**
   * Keeps the display on until the returned function is called. Each holder has a tag of its own.
   * A device that can't do it dims its display as usual.
   */
  keepAwake: (tag: string) => () => void;
}
