import { useMemo } from "react";
import { useShallow } from "zustand/react/shallow";
import { readSystemPalettes } from "@/platform/colorScheme";
import { useAppStore } from "@/store/appStore";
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

/** The look of the whole app, from the user's choice and the system's. */
export function useComposedTheme(): ComposedTheme {
  const systemScheme = useReliableColorScheme();
  const choice = useAppStore(
    useShallow(({ devThemeSeed, devThemeOverrideEnabled, nightMode, amoledMode }) => ({
      devThemeSeed,
      devThemeOverrideEnabled,
      nightMode,
      amoledMode,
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
