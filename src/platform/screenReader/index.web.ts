import type { ScreenReader } from "./types";

export const TELLS_WHETHER_RUNNING: ScreenReader["TELLS_WHETHER_RUNNING"] = false;

export const watchScreenReader: ScreenReader["watchScreenReader"] = () => () => {};

/** What has been said may no longer hold when somebody reads through the page. */
const FORGET_MS = 10_000;

let region: HTMLElement | null = null;
/** In which a dialog that was open may close. */
const SETTLE_MS = 300;

let speakTimer: ReturnType<typeof setTimeout> | undefined;
let forgetTimer: ReturnType<typeof setTimeout> | undefined;

/** Whoever is in a dialog hears nothing from outside of it. */
const uppermost = () =>
  [...document.querySelectorAll('[aria-modal="true"]')].at(-1) ?? document.body;

export const announce: ScreenReader["announce"] = (text) => {
  if (!region) {
    region = document.createElement("div");
    region.setAttribute("role", "status");
    region.style.cssText =
      "position:fixed;width:1px;height:1px;overflow:hidden;clip-path:inset(50%)";
  }
  const place = uppermost();
  if (region.parentElement !== place) {
    region.replaceChildren();
    place.append(region);
  }
  clearTimeout(speakTimer);
  // A region speaks of what changes after it has come.
  speakTimer = setTimeout(speak, SETTLE_MS, text);
};

function speak(text: string): void {
  if (!region) return;
  // A dialog that closes takes the region with it.
  if (!region.isConnected) return announce(text);
  // The same text once more is no change, and only a change is spoken.
  region.textContent = region.textContent === text ? `${text}\u00a0` : text;
  clearTimeout(forgetTimer);
  forgetTimer = setTimeout(() => region?.replaceChildren(), FORGET_MS);
}
