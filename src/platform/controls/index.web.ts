import type { StartControls } from "./types";

/** Controls that browsers don't press with the space bar, which would scroll the page instead. */
const OTHERS = ["switch", "radio", "checkbox", "tab", "menuitem", "option"]
  .map((role) => `[role=${role}]:not(button):not([aria-disabled=true])`)
  .join();

/** Groups whose members are reached by arrow keys, by the role of the members. */
const GROUPS: Record<string, string> = { tab: "tablist", radio: "radiogroup" };

/** The member that an arrow key, Home or End moves the focus to; arrows follow the visual order. */
function nextMember(control: HTMLElement, key: string): HTMLElement | undefined {
  const { role } = control;
  const group = role && GROUPS[role] && control.closest(`[role=${GROUPS[role]}]`);
  if (!group) return;
  const members = [...group.querySelectorAll<HTMLElement>(`[role=${role}]`)];
  const step = getComputedStyle(control).direction === "rtl" ? -1 : 1;
  const at = members.indexOf(control);
  switch (key) {
    case "ArrowRight":
      return members.at((at + step) % members.length);
    case "ArrowLeft":
      return members.at((at - step) % members.length);
    case "ArrowDown":
      return members.at((at + 1) % members.length);
    case "ArrowUp":
      return members.at((at - 1) % members.length);
    case "Home":
      return members[0];
    case "End":
      return members.at(-1);
  }
}

function answer(event: KeyboardEvent): void {
  const { key, repeat, target } = event;
  if (!(target instanceof HTMLElement)) return;
  const next = nextMember(target, key);
  if (next) next.focus();
  else if (key === " " && target.matches(OTHERS)) {
    if (!repeat) target.click();
  } else return;
  event.preventDefault();
}

/** Key code of presses that an input method handles itself, such as to choose or take back a word. */
export const INPUT_METHOD_KEY = 229;

/**
 * Chrome on Android counts a word as unfinished until a space follows it, and text fields ignore Enter in an
 * unfinished word. There, "Search" and "Done" of the keyboard are an Enter with its usual key code.
 */
function finishWord(event: KeyboardEvent): void {
  if (event.key === "Enter" && event.isComposing && event.keyCode !== INPUT_METHOD_KEY)
    Object.defineProperty(event, "isComposing", { value: false });
}

/** Without links inside texts, where a long press selects words. */
const PRESSED_BY_LONG_TOUCH =
  "button, [role=switch], [role=radio], [role=checkbox], [role=tab], div[role=link]";

/** The control under a long press. Browsers on Android send no click after one. */
let heldControl: HTMLElement | null = null;

function holdControl({ pointerType, target }: PointerEvent): void {
  if (pointerType !== "touch" || !(target instanceof Element)) return;
  heldControl = target.closest<HTMLElement>(PRESSED_BY_LONG_TOUCH);
}

const forgetControl = () => void (heldControl = null);

function pressHeldControl({ clientX, clientY }: PointerEvent): void {
  // The event's target is the touched element, even if the finger has left it.
  if (heldControl?.contains(document.elementFromPoint(clientX, clientY))) heldControl.click();
}

export const startControls: StartControls = () => {
  document.addEventListener("keydown", answer);
  document.addEventListener("keydown", finishWord, true);
  // Capture phase, since some controls stop these events.
  document.addEventListener("contextmenu", holdControl, true);
  document.addEventListener("pointerdown", forgetControl, true);
  document.addEventListener("pointerup", pressHeldControl);
  return () => {
    document.removeEventListener("keydown", answer);
    document.removeEventListener("keydown", finishWord, true);
    document.removeEventListener("contextmenu", holdControl, true);
    document.removeEventListener("pointerdown", forgetControl, true);
    document.removeEventListener("pointerup", pressHeldControl);
  };
};
