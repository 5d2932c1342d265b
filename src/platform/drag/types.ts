/** Keeps gestures from also scrolling the page and clicking on release, as they would in a browser. */
export interface Drag {
  /** Call when a drag ends: suppresses the click on the element under the pointer. */
  swallowClick: () => void;
  /**
   * Call at a long press: suppresses the click that iPhones send when the finger lifts, which would
   * hit whatever the long press has opened.
   */
  swallowTouch: () => void;
  /** Prevents scrolling inside the view during a drag. Returns a function that ends this. */
  holdScroll: (view: unknown, isDragging: () => boolean) => () => void;
  /**
   * Lets a mouse select text in the view's text fields: gestures around the view don't see its press
   * there. Returns a function that ends this.
   */
  allowSelection: (view: unknown) => () => void;
}
