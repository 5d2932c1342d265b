import type { ShrinkToFit } from "./types";

export const shrinkToFit: ShrinkToFit = (text, minimumScale) => {
  if (!(text instanceof HTMLElement)) return;
  text.style.fontSize = "";
  if (!(text.clientWidth < text.scrollWidth)) return;
  // Both widths are rounded, and small type is relatively wider: without two spare pixels the end of
  // the line could still be cut off.
  const fits = (text.clientWidth - 2) / text.scrollWidth;
  const size = parseFloat(getComputedStyle(text).fontSize);
  text.style.fontSize = `${size * Math.max(minimumScale, fits)}px`;
};
