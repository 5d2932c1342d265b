import { create } from "zustand";
import { useAppStore } from "@/store/appStore";
import type { ThemeChoice } from "./composePalette";

/** A theme's seed; null follows the system. */
export type ThemeSeed = string | null;

type StoredTheme = Pick<ThemeChoice, "devThemeSeed" | "devThemeOverrideEnabled">;

/** The previewed theme isn't stored: after a restart the stored one is back. */
const usePreview = create<{ seed?: ThemeSeed }>(() => ({}));

export const usePreviewedTheme = () => usePreview(({ seed }) => seed);

/** Previews a theme in the whole app without storing it. */
export const previewTheme = (seed: ThemeSeed) => usePreview.setState({ seed });

export const endPreview = () => usePreview.setState({ seed: undefined });

/** The system theme keeps the last seed in the store. */
export function withSeed(stored: StoredTheme, seed: ThemeSeed): StoredTheme {
  return seed === null
    ? { devThemeSeed: stored.devThemeSeed, devThemeOverrideEnabled: false }
    : { devThemeSeed: seed, devThemeOverrideEnabled: true };
}

export function storedSeed({ devThemeSeed, devThemeOverrideEnabled }: StoredTheme): ThemeSeed {
  return devThemeOverrideEnabled ? devThemeSeed : null;
}

export function applyTheme(seed: ThemeSeed): void {
  const state = useAppStore.getState();
  const { devThemeSeed, devThemeOverrideEnabled } = withSeed(state, seed);
  state.setDevThemeSeed(devThemeSeed);
  state.setDevThemeOverrideEnabled(devThemeOverrideEnabled);
}
