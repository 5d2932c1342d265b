/*
 * Turns the theme settings and the system's scheme into the palette, decoration and window colours
 * of the app. The settings are reduced to a seed and a light or dark scheme, which select a base
 * palette. AMOLED mode then alters that palette, a decorated theme loses its opaque background,
 * and the contrast of the secondary colour is handled last. Night mode bypasses the seed
 * altogether. Nothing is stored here, and generated palettes come in through the source that the
 * caller passes.
 */
import { getThemeBackgroundImage } from "./backgroundImage";
import { PELLMORA_BOLD } from "./palettes/bold";
import { getNightPalette } from "./palettes/night";
import { FALLBACK_SOURCE_COLOR, getManualPalette, themeHasVignette } from "./seeds";
import { ensureSecondaryContrast, toAmoled } from "./transforms";
import type { GeneratedScheme, M3Colors, SchemeName, ThemeEffect } from "./types";

export interface ThemeChoice {
  /**
   * Seed of a built-in palette or a hex colour; other texts are tolerated. It counts only while
   * the override is enabled.
   */
  devThemeSeed: string;
  devThemeOverrideEnabled: boolean;
  nightMode: boolean;
  amoledMode: boolean;
  /**
   * null is treated like "light".
   */
  systemScheme: SchemeName | null;
}

/** Source of the palettes that are generated. */
export interface PaletteSource {
  /** The system's dynamic colours; null if it has none. */
  system: (scheme: SchemeName) => GeneratedScheme | null;
  generated: (seed: string, scheme: SchemeName) => GeneratedScheme;
}

/** Palette, decoration and window colours of the whole app. */
export interface ComposedTheme {
  colors: M3Colors;
  effect: ThemeEffect;
  windowBackground: string;
  /** Light icons in the status bar. */
  lightStatusBar: boolean;
  dark: boolean;
}

/**
 * Tries a built-in palette for the seed, then a scheme generated from it, then the system's
 * colours, and finally a default.
 */
function basePalette(
  userSeed: string | null,
  scheme: SchemeName,
  { system, generated }: PaletteSource,
): M3Colors {
  const asPalette = (made: GeneratedScheme): M3Colors => ({
    ...made,
    dark: scheme === "dark",
    nightMode: false,
  });
  if (userSeed !== null) {
    const manual = getManualPalette(userSeed, scheme);
    if (manual) return manual;
    // Only "#" with six digits goes to the generator; a text such as "vignette" falls through to
    // the system's colours.
    if (/^#[0-9a-f]{6}$/i.test(userSeed)) return asPalette(generated(userSeed, scheme));
  }
  const fromWallpaper = system(scheme);
  if (fromWallpaper) return asPalette(fromWallpaper);
  // Without a seed the brand's palette is used in either scheme, so a light system can still get a
  // dark palette.
  return userSeed === null ? PELLMORA_BOLD : asPalette(generated(FALLBACK_SOURCE_COLOR, scheme));
}

/** Makes the background of all screens transparent, for the texture below them. */
function withoutBackground(palette: M3Colors): M3Colors {
  if (palette.surface === "transparent") return palette;
  return { ...palette, surface: "transparent", background: "transparent" };
}

function seedOf({ devThemeSeed, devThemeOverrideEnabled }: ThemeChoice): string | null {
  return devThemeOverrideEnabled && devThemeSeed !== "" ? devThemeSeed : null;
}

/** The palette before its contrast is repaired. */
function activePalette(choice: ThemeChoice, source: PaletteSource): M3Colors {
  if (choice.nightMode) return getNightPalette();
  // AMOLED mode needs the dark scheme even in a light system, since its background is black.
  const scheme = choice.amoledMode || choice.systemScheme === "dark" ? "dark" : "light";
  const base = basePalette(seedOf(choice), scheme, source);
  return choice.amoledMode ? toAmoled(base) : base;
}

/** Composes the app's theme from the stored settings and the system's colour scheme. */
export function composeTheme(choice: ThemeChoice, source: PaletteSource): ComposedTheme {
  const userSeed = seedOf(choice);
  const black = choice.nightMode || choice.amoledMode;
  const active = activePalette(choice, source);

  // A black background carries neither texture nor vignette, so both lookups below get no seed.
  const decoratedSeed = black ? null : userSeed;
  const backgroundImage = decoratedSeed === null ? null : getThemeBackgroundImage(decoratedSeed);
  const hasVignette = decoratedSeed !== null && themeHasVignette(decoratedSeed);
  const decorated = backgroundImage !== null || hasVignette;
  // Taken from the palette before its background is made transparent; afterwards a theme with only
  // a vignette would have no opaque colour left.
  const opaqueBackground = black ? "#000000" : backgroundImage ? "#0a0a0a" : active.background;

  const colors = ensureSecondaryContrast(decorated ? withoutBackground(active) : active);
  return {
    colors,
    effect: { backgroundImage, hasVignette, opaqueBackground },
    windowBackground: decorated ? opaqueBackground : colors.surface,
    lightStatusBar: black || decorated || active.dark,
    dark: active.dark,
  };
}
