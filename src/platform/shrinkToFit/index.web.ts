import type { ShrinkToFit } from "./types";

const STEP_PX = 0.5;
/** Inline font sizes of the texts that were shrunk. */
const inlineSizes = new WeakMap<HTMLElement, string>();

export const shrinkToFit: ShrinkToFit = (text, minimumScale) => {
  if (!(text instanceof HTMLElement)) return;
  const inlineSize = inlineSizes.get(text) ?? text.style.fontSize;
  inlineSizes.set(text, inlineSize);
  text.style.fontSize = inlineSize;
  const line = document.createRange();
  line.selectNodeContents(text);
  // `clientWidth` and `scrollWidth` are rounded: the end of the line could still be cut off.
  const isCut = () => line.getBoundingClientRect().width > text.getBoundingClientRect().width;
  if (!isCut()) return;
  // Computed sizes include the browser's text scaling, which also applies to the size set below.
  const computedSize = () => parseFloat(getComputedStyle(text).fontSize);
  const scaledSize = computedSize();
  text.style.fontSize = `${scaledSize}px`;
  const textScale = computedSize() / scaledSize;
  let size = scaledSize / textScale;
  const smallest = size * minimumScale;
  while (size > smallest && isCut()) {
    size = Math.max(smallest, size - STEP_PX);
    text.style.fontSize = `${size}px`;
  }
};
