import { useDeferredValue, useMemo } from "react";
import { useShallow } from "zustand/react/shallow";
import { readSystemPalettes } from "@/platform/colorScheme";
import { useAppStore } from "@/store/appStore";
import { type ThemeSeed, usePreviewedTheme, withSeed } from "./chosenTheme";
import { type ComposedTheme, composeTheme, type PaletteSource } from "./composePalette";
import { completeSystemScheme, getGeneratedScheme } from "./generatedSchemes";
import { useReliableColorScheme } from "./useReliableColorScheme";

export const PALETTE_SOURCE: PaletteSource = {
  system(scheme) {
    const palettes = readSystemPalettes();
    return palettes && completeSystemScheme(palettes, scheme);
  },
  generated: getGeneratedScheme,
};

/** The app's theme: the stored one, or the one previewed in the theme picker. */
export function useComposedTheme(): ComposedTheme {
  const previewed = usePreviewedTheme();
  // The theme picker recolours itself. The screens below it follow at a low priority, except when the
  // preview ends and they are about to be seen.
  const shown = useDeferredValue(previewed);
  return useThemeOf(previewed === undefined ? undefined : shown);
}

/** Composes the theme of a seed, or the stored one if the seed is undefined. */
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
