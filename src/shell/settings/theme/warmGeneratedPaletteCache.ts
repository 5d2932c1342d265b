import { getGeneratedScheme } from "@/theme/generatedSchemes";
import { getManualPalette } from "@/theme/seeds";
import { afterInteractions } from "@/ui/afterInteractions";
import { ADAPTIVE_THEMES, seedOf } from "./themeOptions";

/**
 * Generates the schemes that the theme picker needs. One at a time when the app is idle, since each
 * takes longer than a frame. Returns a function that cancels the rest.
 */
export function warmGeneratedPaletteCache(): () => void {
  const waiting = ADAPTIVE_THEMES.map(seedOf).filter(
    (seed) => seed && !getManualPalette(seed, "light"),
  );
  function warmNext() {
    const seed = waiting.shift();
    if (!seed) return;
    getGeneratedScheme(seed, "light");
    stop = afterInteractions(warmNext);
  }
  let stop = afterInteractions(warmNext);
  return () => stop();
}
