/** Keeps a drag from also scrolling the page and clicking on release, as it would in a browser. */
export interface Drag {
  /** Call when a drag ends: suppresses the click on the element under the pointer. */
  swallowClick: () => void;
  /** Prevents scrolling inside the view during a drag. Returns a function that ends this. */
  holdScroll: (view: unknown, isDragging: () => boolean) => () => void;
}
