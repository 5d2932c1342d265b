export interface ModalLayer {
  view: unknown;
  /** Spoken as the layer opens, where no text of its own says it. */
  name?: string;
  onEscape: () => void;
}

export interface ModalFocus {
  /**
   * Moves the keyboard's focus into the layer and holds it there, while Escape or the phone's back button asks to close it.
   * Returns the way to give the focus back to where it was.
   */
  holdFocus: (layer: ModalLayer) => () => void;
}
