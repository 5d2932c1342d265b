import type { ScreenReader } from "./types";

export const TELLS_WHETHER_RUNNING: ScreenReader["TELLS_WHETHER_RUNNING"] = false;

export const watchScreenReader: ScreenReader["watchScreenReader"] = () => () => {};

/** What has been said may no longer hold when somebody reads through the page. */
const FORGET_MS = 10_000;

/** In which a dialog that was open may close, and a region that has moved is noticed. */
const SETTLE_MS = 300;

let region: HTMLElement | null = null;
let forgetTimer: ReturnType<typeof setTimeout> | undefined;
let settleTimer: ReturnType<typeof setTimeout> | undefined;

function makeRegion(): HTMLElement {
  const made = document.createElement("div");
  made.setAttribute("role", "status");
  made.style.cssText = "position:fixed;width:1px;height:1px;overflow:hidden;clip-path:inset(50%)";
  return made;
}

/** Whoever is in a dialog hears nothing from outside of it. */
const uppermost = () =>
  [...document.querySelectorAll('[aria-modal="true"]')].at(-1) ?? document.body;

export const announce: ScreenReader["announce"] = (text) => {
  region ??= makeRegion();
  const place = uppermost();
  // What still waits is older, and must not come over this.
  const isSettled = settleTimer === undefined;
  clearTimeout(settleTimer);
  if (isSettled && region.parentElement === place && place === document.body) return speak(text);
  if (region.parentElement !== place) {
    region.replaceChildren();
    place.append(region);
  }
  settleTimer = setTimeout(() => {
    settleTimer = undefined;
    // A dialog that has closed took the region with it.
    if (region?.isConnected) speak(text);
    else announce(text);
  }, SETTLE_MS);
};

function speak(text: string): void {
  if (!region) return;
  // The same text once more is no change, and only a change is spoken.
  region.textContent = region.textContent === text ? `${text}\u00a0` : text;
  clearTimeout(forgetTimer);
  forgetTimer = setTimeout(() => region?.replaceChildren(), FORGET_MS);
}
