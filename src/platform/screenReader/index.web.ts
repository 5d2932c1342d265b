import type { ScreenReader } from "./types";

/** A browser tells no page whether a screen reader runs. */
export const watchScreenReader: ScreenReader["watchScreenReader"] = () => () => {};

let region: HTMLElement | null = null;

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
};
