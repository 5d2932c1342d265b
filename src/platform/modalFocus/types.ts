export interface ModalLayer {
  /** Without a view, only the back button calls `onEscape`, and the focus stays free. */
  view: unknown;
  /** Label for screen readers, if the layer's content has no title. */
  name?: string;
  onEscape: () => void;
}

export interface ModalFocus {
  /**
   * Lets the back button close layers, and moves the focus on if a control disappears when it is
   * pressed by keyboard. Call it before the router writes to the browser's history.
   */
  installFocusKeeping: () => void;
  /**
   * Moves the keyboard focus into the layer and traps it there; Escape or the phone's back button
   * calls `onEscape`. Returns a function that restores the previous focus.
   */
  holdFocus: (layer: ModalLayer) => () => void;
  /** Moves the focus to an open layer with new content. */
  focusLayer: (view: unknown) => void;
}
