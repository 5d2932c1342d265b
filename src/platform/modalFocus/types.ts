export interface ModalLayer {
  view: unknown;
  /** Label for screen readers, if the layer's content has no title. */
  name?: string;
  onEscape: () => void;
}

export interface ModalFocus {
  /**
   * Moves the keyboard focus into the layer and traps it there; Escape or the phone's back button
   * calls `onEscape`. Returns a function that restores the previous focus.
   */
  holdFocus: (layer: ModalLayer) => () => void;
  /** Moves the focus to an open layer with new content. */
  focusLayer: (view: unknown) => void;
}
