import type { ScreenReader } from "./types";

export const TELLS_WHETHER_RUNNING: ScreenReader["TELLS_WHETHER_RUNNING"] = false;

export const watchScreenReader: ScreenReader["watchScreenReader"] = () => () => {};

/** What has been said may no longer hold when somebody reads through the page. */
const FORGET_MS = 10_000;

let region: HTMLElement | null = null;
let forgetTimer: ReturnType<typeof setTimeout> | undefined;

export const announce: ScreenReader["announce"] = (text) => {
  if (!region) {
    region = document.createElement("div");
    region.setAttribute("role", "status");
    region.style.cssText =
      "position:fixed;width:1px;height:1px;overflow:hidden;clip-path:inset(50%)";
    document.body.append(region);
  }
  // The same text once more is no change, and only a change is spoken.
  region.textContent = region.textContent === text ? `${text}\u00a0` : text;
  clearTimeout(forgetTimer);
  forgetTimer = setTimeout(() => region?.replaceChildren(), FORGET_MS);
};
