import type { PressWithSpace } from "./types";

/** In a browser only buttons answer the space bar by themselves; on the others it would scroll. */
const OTHERS = ["switch", "radio", "checkbox", "tab", "menuitem", "option"]
  .map((role) => `[role=${role}]:not(button):not([aria-disabled=true])`)
  .join();

function press(event: KeyboardEvent): void {
  const { key, repeat, target } = event;
  if (key !== " " || !(target instanceof HTMLElement) || !target.matches(OTHERS)) return;
  event.preventDefault();
  if (!repeat) target.click();
}

export const pressWithSpace: PressWithSpace = () => {
  document.addEventListener("keydown", press);
  return () => document.removeEventListener("keydown", press);
};
