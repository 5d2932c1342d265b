import { useDeferredValue, useMemo } from "react";
import { useShallow } from "zustand/react/shallow";
import { readSystemPalettes } from "@/platform/colorScheme";
import { useAppStore } from "@/store/appStore";
import { type ThemeSeed, useTriedTheme, withSeed } from "./chosenTheme";
import { type ComposedTheme, composeTheme, type PaletteSource } from "./composePalette";
import { getGeneratedScheme } from "./generatedSchemes";
import { FALLBACK_SOURCE_COLOR } from "./seeds";
import type { GeneratedScheme } from "./types";
import { useReliableColorScheme } from "./useReliableColorScheme";

export const PALETTE_SOURCE: PaletteSource = {
  system: (scheme) =>
    (readSystemPalettes(FALLBACK_SOURCE_COLOR)?.[scheme] as GeneratedScheme | undefined) ?? null,
  generated: getGeneratedScheme,
};

/** The look of the whole app: the user's theme, or the one being tried. */
export function useComposedTheme(): ComposedTheme {
  const tried = useTriedTheme();
  // The screen that tries themes recolours itself; the others follow when there is time, but have
  // the old theme back before anybody sees them.
  const shown = useDeferredValue(tried);
  return useThemeOf(tried === undefined ? undefined : shown);
}

/** The look that a theme gives the app now; without one, that of the stored theme. */
export function useThemeOf(seed: ThemeSeed | undefined): ComposedTheme {
  const systemScheme = useReliableColorScheme();
  const choice = useAppStore(
    useShallow((state) => ({
      ...(seed === undefined
        ? {
            devThemeSeed: state.devThemeSeed,
            devThemeOverrideEnabled: state.devThemeOverrideEnabled,
          }
        : withSeed(state, seed)),
      nightMode: state.nightMode,
      amoledMode: state.amoledMode,
    })),
  );
  const theme = useMemo(
    () => composeTheme({ ...choice, systemScheme }, PALETTE_SOURCE),
    [choice, systemScheme],
  );
  const { backgroundImage, hasVignette, opaqueBackground } = theme.effect;
  const effect = useMemo(
    () => ({ backgroundImage, hasVignette, opaqueBackground }),
    [backgroundImage, hasVignette, opaqueBackground],
  );
  return { ...theme, effect };
}
