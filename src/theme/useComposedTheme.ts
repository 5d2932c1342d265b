import { useMemo } from "react";
import { useShallow } from "zustand/react/shallow";
import { readSystemPalettes } from "@/platform/colorScheme";
import { useAppStore } from "@/store/appStore";
import { getThemeBackgroundImage } from "./backgroundImage";
import { composeTheme, providedPalette, type PaletteSource } from "./composePalette";
import { getGeneratedScheme } from "./generatedSchemes";
import type { GeneratedScheme, M3Colors, SchemeName, ThemeEffect } from "./types";
import { useReliableColorScheme } from "./useColorScheme";

export interface ComposedScreenTheme {
  colors: M3Colors;
  effect: ThemeEffect;
  windowBackground: string;
  /** The status bar shows light signs. */
  lightStatusBar: boolean;
  dark: boolean;
}

let systemPalettes: ReturnType<typeof readSystemPalettes> | undefined;

const SOURCE: PaletteSource = {
  system(scheme: SchemeName) {
    systemPalettes ??= readSystemPalettes();
    return (systemPalettes?.[scheme] as GeneratedScheme | undefined) ?? null;
  },
  generated: getGeneratedScheme,
};

/** The look of the whole app, from the user's choice and the system's. */
export function useComposedTheme(): ComposedScreenTheme {
  const systemScheme = useReliableColorScheme();
  const choice = useAppStore(
    useShallow(({ devThemeSeed, devThemeOverrideEnabled, nightMode, amoledMode }) => ({
      devThemeSeed,
      devThemeOverrideEnabled,
      nightMode,
      amoledMode,
    })),
  );
  return useMemo(() => {
    const theme = composeTheme({ ...choice, systemScheme }, SOURCE);
    const colors = providedPalette(theme);
    const { active, hasVignette } = theme;
    const backgroundImage =
      theme.hasTexture && theme.userSeed ? getThemeBackgroundImage(theme.userSeed) : null;
    const black = choice.nightMode || choice.amoledMode;
    const opaqueBackground = black ? "#000000" : backgroundImage ? "#0a0a0a" : active.background;
    const decorated = backgroundImage !== null || hasVignette;
    return {
      colors,
      effect: { backgroundImage, hasVignette, opaqueBackground },
      windowBackground: decorated ? opaqueBackground : colors.surface,
      lightStatusBar: black || decorated || active.dark,
      dark: active.dark,
    };
  }, [choice, systemScheme]);
}
