/*
 * Identifies each theme by a seed colour and maps some seeds to palettes designed by hand. A
 * lookup goes by seed first and scheme second, and a null result sends the caller to the generated
 * palette, as `getSwatchColors` does. The seed strings serve as object keys, so two themes must
 * not share one.
 */
import { PELLMORA_RED } from "@/geo/brandColors";
import {
  CARBON,
  DEVUVOVA_DARK,
  DEVUVOVA_LIGHT,
  DORIRO,
  EMBER,
  NATURE,
  PELLMORA_BOLD,
  YELLOW_DARK,
  YELLOW_LIGHT,
} from "./palettes/bold";
import { BROWN_DARK, BW_DARK, CYAN_DARK, GREEN_DARK, ORANGE_DARK, RED_DARK } from "./palettes/dark";
import { BROWN_LIGHT, BW_LIGHT, CYAN_LIGHT, GREEN_LIGHT, ORANGE_LIGHT } from "./palettes/light";
import type { M3Colors, SchemeName } from "./types";

export const PELLMORA_THEME_SEED = PELLMORA_RED;
export const DEVUVOVA_THEME_SEED = "#03aef7";
export const EMBER_THEME_SEED = "#fe7752";
export const NATURE_THEME_SEED = "#73c992";
export const YELLOW_THEME_SEED = "#ffea32";
export const DORIRO_THEME_SEED = "#f72585";
export const CARBON_THEME_SEED = "#0a0a0a";
export const RED_THEME_SEED = "#ff0000";
export const ORANGE_THEME_SEED = "#e65100";
export const GREEN_THEME_SEED = "#2e7d32";
/**
 * Without an entry in `MANUAL`, so both schemes of this seed are generated; the same goes for
 * purple.
 */
export const BLUE_THEME_SEED = "#0c76ee";
export const CYAN_THEME_SEED = "#00b8d4";
export const PURPLE_THEME_SEED = "#7b1fa2";
export const BROWN_THEME_SEED = "#5d4037";
export const BW_THEME_SEED = "#808080";

/** Source colour of the generated palette where the system has no dynamic colours. */
export const FALLBACK_SOURCE_COLOR = "#3b82f6";

/** Palettes designed by hand. Bold themes use one dark palette for both schemes. */
const MANUAL: Record<string, { light: M3Colors | null; dark: M3Colors }> = {
  [PELLMORA_THEME_SEED]: { light: PELLMORA_BOLD, dark: PELLMORA_BOLD },
  [DEVUVOVA_THEME_SEED]: { light: DEVUVOVA_LIGHT, dark: DEVUVOVA_DARK },
  [EMBER_THEME_SEED]: { light: EMBER, dark: EMBER },
  [NATURE_THEME_SEED]: { light: NATURE, dark: NATURE },
  [YELLOW_THEME_SEED]: { light: YELLOW_LIGHT, dark: YELLOW_DARK },
  [DORIRO_THEME_SEED]: { light: DORIRO, dark: DORIRO },
  [CARBON_THEME_SEED]: { light: CARBON, dark: CARBON },
  [RED_THEME_SEED]: { light: null, dark: RED_DARK },
  [ORANGE_THEME_SEED]: { light: ORANGE_LIGHT, dark: ORANGE_DARK },
  [GREEN_THEME_SEED]: { light: GREEN_LIGHT, dark: GREEN_DARK },
  [CYAN_THEME_SEED]: { light: CYAN_LIGHT, dark: CYAN_DARK },
  [BROWN_THEME_SEED]: { light: BROWN_LIGHT, dark: BROWN_DARK },
  [BW_THEME_SEED]: { light: BW_LIGHT, dark: BW_DARK },
};

/** The hand-made palette of a seed; null if it has to be generated. */
export function getManualPalette(seed: string, scheme: SchemeName): M3Colors | null {
  // Covers two misses: a seed without an entry, such as #7b1fa2, and an entry without a palette
  // for the scheme, such as #ff0000 in light. Keys match by exact text, so #FF0000 would find
  // nothing.
  return MANUAL[seed]?.[scheme] ?? null;
}

export function themeHasVignette(seed: string): boolean {
  // An exact text comparison as well, independent of the scheme.
  return seed === CARBON_THEME_SEED;
}
