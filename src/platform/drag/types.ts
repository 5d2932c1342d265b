/** Keeps a drag to itself: in a browser one finger also scrolls, and its lifting clicks. */
export interface Drag {
  /** To be called as a drag ends: what lies under the pointer is not pressed. */
  swallowClick: () => void;
  /** Nothing scrolls inside the view while the drag goes on; returns the way to stop. */
  holdScroll: (view: unknown, isDragging: () => boolean) => () => void;
}
