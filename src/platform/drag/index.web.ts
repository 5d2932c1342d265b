/*
 * Stops browser events that would otherwise act alongside a gesture. The two swallowing functions
 * arm one-time listeners on the window, in the capture phase, so they run before the handlers of
 * the page's elements. The other two listen on a view until their returned function is called, and
 * do nothing if it isn't an HTML element.
 */
import type { Drag } from "./types";

export const swallowClick: Drag["swallowClick"] = () => {
  const swallow = (event: Event) => {
    event.stopPropagation();
    event.preventDefault();
  };
  window.addEventListener("click", swallow, { capture: true, once: true });
  // The click event follows the pointer's release in the same task, or not at all.
  setTimeout(() => window.removeEventListener("click", swallow, true));
};

export const swallowTouch: Drag["swallowTouch"] = () => {
  const swallow = (event: Event) => event.preventDefault();
  const options = { capture: true, once: true };
  window.addEventListener("touchend", swallow, options);
  // A mouse or a cancelled touch sends no `touchend`.
  const stop = () => window.removeEventListener("touchend", swallow, true);
  // The next touch disarms a leftover listener, so that its own click still works.
  window.addEventListener("touchstart", stop, options);
};

export const holdScroll: Drag["holdScroll"] = (view, isDragging) => {
  if (!(view instanceof HTMLElement)) return () => {};
  const hold = (event: TouchEvent) => {
    if (isDragging() && event.cancelable) event.preventDefault();
  };
  // A passive listener couldn't prevent the scrolling.
  view.addEventListener("touchmove", hold, { passive: false });
  return () => view.removeEventListener("touchmove", hold);
};

export const allowSelection: Drag["allowSelection"] = (view) => {
  if (!(view instanceof HTMLElement)) return () => {};
  const keepPress = (event: PointerEvent) => {
    const isField = event.target instanceof Element && event.target.matches("input, textarea");
    // Only the bubbling stops here; the browser still starts its text selection.
    if (isField && event.pointerType === "mouse") event.stopPropagation();
  };
  view.addEventListener("pointerdown", keepPress);
  return () => view.removeEventListener("pointerdown", keepPress);
};
