import type { ShrinkToFit } from "./types";

export const shrinkToFit: ShrinkToFit = (text, minimumScale) => {
  if (!(text instanceof HTMLElement)) return;
  text.style.fontSize = "";
  if (!(text.clientWidth < text.scrollWidth)) return;
  // Both are rounded: without a pixel to spare the line may still lose its end.
  const fits = (text.clientWidth - 1) / text.scrollWidth;
  const size = parseFloat(getComputedStyle(text).fontSize);
  text.style.fontSize = `${size * Math.max(minimumScale, fits)}px`;
};
