/** Thumb visible on light and dark backgrounds, and a transparent track. */
const SCROLL_BAR = "rgba(128, 128, 128, 0.8) transparent";

/**
 * Sets the colour behind the app and the colour scheme of the browser's bars, scroll bars and
 * fields. Saves both for the next start, unless the colour is temporary.
 */
export function setWindowBackground(color: string, dark: boolean, isPassing: boolean): void {
  const scheme = dark ? "dark" : "light";
  document.documentElement.style.colorScheme = scheme;
  document.documentElement.style.backgroundColor = color;
  document.documentElement.style.scrollbarColor = SCROLL_BAR;
  document.body.style.backgroundColor = color;
  let meta = document.querySelector<HTMLMetaElement>('meta[name="theme-color"]');
  if (!meta) {
    meta = document.createElement("meta");
    meta.name = "theme-color";
    document.head.append(meta);
  }
  meta.content = color;
  if (isPassing) return;
  try {
    // `public/index.html` reads it before the app loads.
    localStorage.setItem("pellmora.background", JSON.stringify({ color, scheme }));
  } catch {
    // Storage is blocked: the next start uses the default colour.
  }
}
