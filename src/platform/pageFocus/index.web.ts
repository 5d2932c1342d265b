import { isReachable } from "@/platform/isReachable";
import type { FocusPage } from "./types";

/** Time in which the previous page disappears. */
const TRANSITION_MS = 350;
/** Attempts to find the heading of a page that is still loading. */
const MAX_ATTEMPTS = 20;
const APP_NAME = "Pellmora";

/** The control that opened another page, by the path of its own. */
const openers = new Map<string, Element>();
let openPath: string | undefined;
let lastControl: Element | undefined;

document.addEventListener("focusin", ({ target }) => {
  // The controls of a modal window are gone when the user comes back.
  if (target instanceof Element && !target.closest("[aria-modal]")) lastControl = target;
});

function findHeading(): HTMLElement | undefined {
  return [...document.querySelectorAll<HTMLElement>("h1, [role=heading]")].find(
    (heading) => isReachable(heading) && !heading.closest("[aria-modal]"),
  );
}

function focus(element: HTMLElement): void {
  if (element.tabIndex < 0) {
    element.tabIndex = -1;
    element.style.outline = "none";
  }
  element.focus({ preventScroll: true });
}

export const focusPage: FocusPage = (path, isTab) => {
  const isFirst = openPath === undefined;
  if (openPath !== undefined && lastControl && !isTab) openers.set(openPath, lastControl);
  const opener = openers.get(path);
  openers.delete(path);
  openPath = path;
  const focusedBefore = document.activeElement;
  let attempts = 0;
  document.title = APP_NAME;

  const timer = setInterval(() => {
    const heading = findHeading();
    if (!heading && ++attempts < MAX_ATTEMPTS) return;
    clearInterval(timer);
    const name = heading?.ariaLabel ?? heading?.textContent ?? APP_NAME;
    document.title = name.includes(APP_NAME) ? name : `${name} · ${APP_NAME}`;
    const focused = document.activeElement;
    // The page may have focused one of its own controls.
    if (isFirst || (focused !== document.body && focused !== focusedBefore)) return;
    if (opener instanceof HTMLElement && isReachable(opener)) focus(opener);
    else if (heading) focus(heading);
  }, TRANSITION_MS);
  return () => clearInterval(timer);
};
