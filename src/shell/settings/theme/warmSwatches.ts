import { getGeneratedScheme } from "@/theme/generatedSchemes";
import { getManualPalette } from "@/theme/seeds";
import { afterInteractions } from "@/ui/afterInteractions";
import { ADAPTIVE_THEMES } from "./themeOptions";

/**
 * Works out the colours that the theme picker needs, a theme in each idle moment: one takes a phone
 * longer than a frame. Returns the way to call the rest off.
 */
export function warmSwatches(): () => void {
  const waiting = ADAPTIVE_THEMES.flatMap(({ seed }) =>
    seed === null || getManualPalette(seed, "light") ? [] : [seed],
  );
  function warmNext() {
    const seed = waiting.shift();
    if (seed === undefined) return;
    getGeneratedScheme(seed, "light");
    stop = afterInteractions(warmNext);
  }
  let stop = afterInteractions(warmNext);
  return () => stop();
}
