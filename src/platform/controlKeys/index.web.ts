import type { AnswerControlKeys } from "./types";

/** Controls that browsers don't press with the space bar, which would scroll the page instead. */
const OTHERS = ["switch", "radio", "checkbox", "tab", "menuitem", "option"]
  .map((role) => `[role=${role}]:not(button):not([aria-disabled=true])`)
  .join();

/** The tab that an arrow key, Home or End moves the focus to; arrows follow the visual order. */
function nextTab(tab: HTMLElement, key: string): HTMLElement | undefined {
  const list = tab.closest("[role=tablist]");
  const tabs = [...(list?.querySelectorAll<HTMLElement>("[role=tab]") ?? [])];
  const step = getComputedStyle(tab).direction === "rtl" ? -1 : 1;
  const at = tabs.indexOf(tab);
  switch (key) {
    case "ArrowRight":
      return tabs.at((at + step) % tabs.length);
    case "ArrowLeft":
      return tabs.at((at - step) % tabs.length);
    case "Home":
      return tabs[0];
    case "End":
      return tabs.at(-1);
  }
}

function answer(event: KeyboardEvent): void {
  const { key, repeat, target } = event;
  if (!(target instanceof HTMLElement)) return;
  const tab = target.role === "tab" ? nextTab(target, key) : undefined;
  if (tab) tab.focus();
  else if (key === " " && target.matches(OTHERS)) {
    if (!repeat) target.click();
  } else return;
  event.preventDefault();
}

export const answerControlKeys: AnswerControlKeys = () => {
  document.addEventListener("keydown", answer);
  return () => document.removeEventListener("keydown", answer);
};
