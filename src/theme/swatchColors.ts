/*
 * Takes a theme's manual palette, or else a generated one, repairs its contrast and picks two
 * colours from it.
 */
import { getGeneratedScheme } from "./generatedSchemes";
import { getManualPalette } from "./seeds";
import { ensureSecondaryContrast } from "./transforms";
import type { SchemeName } from "./types";

/** Colours of a theme's swatch in the theme picker. */
export function getSwatchColors(seed: string, scheme: SchemeName): [top: string, bottom: string] {
  // A generated scheme lacks both flags, so they are added to make it an `M3Colors`.
  const { primary, secondaryContainer } = ensureSecondaryContrast(
    getManualPalette(seed, scheme) ?? {
      ...getGeneratedScheme(seed, scheme),
      dark: scheme === "dark",
      nightMode: false,
    },
  );
  return [primary, secondaryContainer];
}
