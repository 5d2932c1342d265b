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

/** Path of the page on the screen. The browser's address changes later. */
export const getOpenPath = () => openPath;

document.addEventListener("focusin", ({ target }) => {
  // The controls of a modal window are gone when the user comes back.
  if (target instanceof Element && !target.closest("[aria-modal]")) lastControl = target;
});

const find = (selector: string) =>
  [...document.querySelectorAll<HTMLElement>(selector)].find(
    (element) => isReachable(element) && !element.closest("[aria-modal]"),
  );

/** The heading of the page, or the map that fills it. */
const findHeading = () => find("h1, [role=heading]") ?? find("canvas[role=region]");

function focus(element: HTMLElement): void {
  if (element.tabIndex < 0) {
    element.tabIndex = -1;
    element.style.outline = "none";
  }
  element.focus({ preventScroll: true });
}

export const focusPage: FocusPage = (path, isTab) => {
  // This address only redirects to the page that the app opens with.
  if (path === "/") return () => {};
  const isFirst = openPath === undefined;
  if (openPath !== undefined && lastControl && !isTab) openers.set(openPath, lastControl);
  const opener = openers.get(path);
  openers.delete(path);
  openPath = path;
  const controlBefore = lastControl;
  let attempts = 0;
  document.title = APP_NAME;

  const timer = setInterval(() => {
    const heading = findHeading();
    if (!heading && ++attempts < MAX_ATTEMPTS) return;
    const name = heading?.ariaLabel ?? heading?.textContent ?? APP_NAME;
    document.title = name.includes(APP_NAME) ? name : `${name} · ${APP_NAME}`;
    // Wait for a dialog that opened with the page.
    if (document.activeElement?.closest("[aria-modal]")) return;
    clearInterval(timer);
    // Don't take the focus from a control of the new page that already has it.
    if (isFirst || lastControl !== controlBefore) return;
    if (opener instanceof HTMLElement && isReachable(opener)) focus(opener);
    else if (heading) focus(heading);
  }, TRANSITION_MS);
  return () => clearInterval(timer);
};
