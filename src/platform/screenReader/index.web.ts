import { isClosing } from "@/platform/modalFocus/index.web";
import type { ScreenReader } from "./types";

export const TELLS_WHETHER_RUNNING: ScreenReader["TELLS_WHETHER_RUNNING"] = false;

export const watchScreenReader: ScreenReader["watchScreenReader"] = () => () => {};

/**
 * Time after which an announcement is removed, so that nobody reads an outdated one on the page.
 */
const REMOVE_AFTER_MS = 10_000;

/** Time for an open dialog to close, and for the screen reader to notice a moved live region. */
const SETTLE_MS = 300;

let region: HTMLElement | null = null;
let removeTimer: ReturnType<typeof setTimeout> | undefined;
let settleTimer: ReturnType<typeof setTimeout> | undefined;

function makeRegion(): HTMLElement {
  const made = document.createElement("div");
  made.setAttribute("role", "status");
  made.style.cssText = "position:fixed;width:1px;height:1px;overflow:hidden;clip-path:inset(50%)";
  return made;
}

/** Topmost dialog, or else the page: screen readers ignore live regions outside an open dialog. */
const uppermost = () =>
  [...document.querySelectorAll('[aria-modal="true"]')].at(-1) ?? document.body;

export const announce: ScreenReader["announce"] = (text) => {
  region ??= makeRegion();
  const place = uppermost();
  // Cancel the pending announcement, which is older.
  const isSettled = settleTimer === undefined;
  clearTimeout(settleTimer);
  if (isSettled && region.parentElement === place && place === document.body) return speak(text);
  if (region.parentElement !== place) {
    region.replaceChildren();
    place.append(region);
  }
  settleTimer = setTimeout(() => {
    settleTimer = undefined;
    // The live region disappears with its dialog.
    if (region?.isConnected && !isClosing(region)) speak(text);
    else announce(text);
  }, SETTLE_MS);
};

function speak(text: string): void {
  if (!region) return;
  // Screen readers announce only changes, so a repeated text gets a trailing space.
  region.textContent = region.textContent === text ? `${text}\u00a0` : text;
  clearTimeout(removeTimer);
  removeTimer = setTimeout(() => region?.replaceChildren(), REMOVE_AFTER_MS);
}
