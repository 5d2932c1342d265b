import { getNightPalette } from "./palettes/night";
import { getManualPalette, PELLMORA_THEME_SEED, themeHasVignette } from "./seeds";
import { ensureSecondaryContrast, toAmoled } from "./transforms";
import type { GeneratedScheme, M3Colors, SchemeName } from "./types";

export interface ThemeChoice {
  devThemeSeed: string;
  devThemeOverrideEnabled: boolean;
  nightMode: boolean;
  amoledMode: boolean;
  /** What the system asks for; anything but "dark" counts as light. */
  systemScheme: string | null | undefined;
}

/** Where palettes come from that nobody made by hand. */
export interface PaletteSource {
  /** The system's colours, drawn from the wallpaper; null where it has none. */
  system: (scheme: SchemeName) => GeneratedScheme | null;
  generated: (seed: string, scheme: SchemeName) => GeneratedScheme;
}

export interface ComposedTheme {
  /** The active palette before textures shine through it. */
  active: M3Colors;
  hasTexture: boolean;
  hasVignette: boolean;
  /** The theme the user has picked, or null while the system's colours are followed. */
  userSeed: string | null;
}

/** Generated schemes become palettes once, so that an unchanged theme stays the same record. */
const palettes = new WeakMap<GeneratedScheme, M3Colors>();

function asPalette(scheme: GeneratedScheme, dark: boolean): M3Colors {
  const palette = palettes.get(scheme) ?? { ...scheme, dark, nightMode: false };
  palettes.set(scheme, palette);
  return palette;
}

function basePalette(userSeed: string | null, scheme: SchemeName, source: PaletteSource): M3Colors {
  const system = userSeed === null ? source.system(scheme) : null;
  if (system) return asPalette(system, scheme === "dark");
  const seed = userSeed ?? PELLMORA_THEME_SEED;
  return (
    getManualPalette(seed, scheme) ?? asPalette(source.generated(seed, scheme), scheme === "dark")
  );
}

/** Chooses the palette for a theme, the switches for night and AMOLED, and the system's scheme. */
export function composeTheme(choice: ThemeChoice, source: PaletteSource): ComposedTheme {
  const { devThemeSeed, devThemeOverrideEnabled, nightMode, amoledMode, systemScheme } = choice;
  const userSeed =
    devThemeOverrideEnabled && /^#[0-9a-f]{6}$/i.test(devThemeSeed) ? devThemeSeed : null;
  const scheme: SchemeName = amoledMode || systemScheme === "dark" ? "dark" : "light";
  const plain = nightMode || amoledMode || userSeed === null;
  const hasVignette = !plain && themeHasVignette(userSeed);
  if (nightMode) return { active: getNightPalette(), hasTexture: false, hasVignette, userSeed };
  const base = basePalette(userSeed, scheme, source);
  return {
    active: amoledMode ? toAmoled(base) : base,
    hasTexture: hasVignette,
    hasVignette,
    userSeed,
  };
}

/** The palette as screens draw with it: a texture underneath shines through their backgrounds. */
export function providedPalette({ active, hasTexture, hasVignette }: ComposedTheme): M3Colors {
  const through = hasTexture || hasVignette;
  return ensureSecondaryContrast(
    through && active.surface !== "transparent"
      ? { ...active, surface: "transparent", background: "transparent" }
      : active,
  );
}
