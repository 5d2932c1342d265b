import type { ShrinkToFit } from "./types";

export const shrinkToFit: ShrinkToFit = (text, minimumScale) => {
  if (!(text instanceof HTMLElement)) return;
  text.style.fontSize = "";
  const fits = text.clientWidth / text.scrollWidth;
  if (!(fits < 1)) return;
  const size = parseFloat(getComputedStyle(text).fontSize);
  text.style.fontSize = `${size * Math.max(minimumScale, fits)}px`;
};
