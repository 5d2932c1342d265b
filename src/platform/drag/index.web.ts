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

export const holdScroll: Drag["holdScroll"] = (view, isDragging) => {
  if (!(view instanceof HTMLElement)) return () => {};
  const hold = (event: TouchEvent) => {
    if (isDragging() && event.cancelable) event.preventDefault();
  };
  view.addEventListener("touchmove", hold, { passive: false });
  return () => view.removeEventListener("touchmove", hold);
};
