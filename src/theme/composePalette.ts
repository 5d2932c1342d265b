import { getThemeBackgroundImage } from "./backgroundImage";
import { PELLMORA_BOLD } from "./palettes/bold";
import { getNightPalette } from "./palettes/night";
import { FALLBACK_SOURCE_COLOR, getManualPalette, themeHasVignette } from "./seeds";
import { ensureSecondaryContrast, toAmoled } from "./transforms";
import type { GeneratedScheme, M3Colors, SchemeName, ThemeEffect } from "./types";

export interface ThemeChoice {
  devThemeSeed: string;
  devThemeOverrideEnabled: boolean;
  nightMode: boolean;
  amoledMode: boolean;
  systemScheme: SchemeName | null;
}

/** Where palettes come from that nobody made by hand. */
export interface PaletteSource {
  /** Drawn from the wallpaper; null on a system without such colours. */
  system: (scheme: SchemeName) => GeneratedScheme | null;
  generated: (seed: string, scheme: SchemeName) => GeneratedScheme;
}

/** The look of the whole app. */
export interface ComposedTheme {
  colors: M3Colors;
  effect: ThemeEffect;
  windowBackground: string;
  /** The status bar shows light signs. */
  lightStatusBar: boolean;
  dark: boolean;
}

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
    if (/^#[0-9a-f]{6}$/i.test(userSeed)) return asPalette(generated(userSeed, scheme));
  }
  const fromWallpaper = system(scheme);
  if (fromWallpaper) return asPalette(fromWallpaper);
  return userSeed === null ? PELLMORA_BOLD : asPalette(generated(FALLBACK_SOURCE_COLOR, scheme));
}

/** A texture underneath shines through the screens' backgrounds. */
function seeThrough(palette: M3Colors): M3Colors {
  if (palette.surface === "transparent") return palette;
  return { ...palette, surface: "transparent", background: "transparent" };
}

function seedOf({ devThemeSeed, devThemeOverrideEnabled }: ThemeChoice): string | null {
  return devThemeOverrideEnabled && devThemeSeed !== "" ? devThemeSeed : null;
}

/** The colours before they are fitted to each other; quickly found, to ask whether they are dark. */
export function activePalette(choice: ThemeChoice, source: PaletteSource): M3Colors {
  if (choice.nightMode) return getNightPalette();
  const scheme = choice.amoledMode || choice.systemScheme === "dark" ? "dark" : "light";
  const base = basePalette(seedOf(choice), scheme, source);
  return choice.amoledMode ? toAmoled(base) : base;
}

/** From the user's theme, the switches for night and AMOLED, and the system's scheme. */
export function composeTheme(choice: ThemeChoice, source: PaletteSource): ComposedTheme {
  const userSeed = seedOf(choice);
  const black = choice.nightMode || choice.amoledMode;
  const active = activePalette(choice, source);

  const decoratedSeed = black ? null : userSeed;
  const backgroundImage = decoratedSeed === null ? null : getThemeBackgroundImage(decoratedSeed);
  const hasVignette = decoratedSeed !== null && themeHasVignette(decoratedSeed);
  const decorated = backgroundImage !== null || hasVignette;
  const opaqueBackground = black ? "#000000" : backgroundImage ? "#0a0a0a" : active.background;

  const colors = ensureSecondaryContrast(decorated ? seeThrough(active) : active);
  return {
    colors,
    effect: { backgroundImage, hasVignette, opaqueBackground },
    windowBackground: decorated ? opaqueBackground : colors.surface,
    lightStatusBar: black || decorated || active.dark,
    dark: active.dark,
  };
}
