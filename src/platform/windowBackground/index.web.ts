/** Stands out from light and dark alike; the groove around it would only cut the page in two. */
const SCROLL_BAR = "rgba(128, 128, 128, 0.8) transparent";

/**
 * What shows behind the app, and in the browser's own bars, scroll bars and fields. The next start
 * begins in the same colour, unless it is a passing one.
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
    // `public/index.html` reads it before the app is there.
    localStorage.setItem("pellmora.background", JSON.stringify({ color, scheme }));
  } catch {
    // Without storage each start begins in the colour of a new installation.
  }
}
