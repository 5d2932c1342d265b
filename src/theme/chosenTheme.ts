import { create } from "zustand";
import { useAppStore } from "@/store/appStore";
import type { ThemeChoice } from "./composePalette";

/** A theme's seed; null follows the system. */
export type ThemeSeed = string | null;

type StoredTheme = Pick<ThemeChoice, "devThemeSeed" | "devThemeOverrideEnabled">;

/** What stays in force until a tried theme is kept: who closes the app before that finds it again. */
const useTried = create<{ seed?: ThemeSeed }>(() => ({}));

export const useTriedTheme = () => useTried(({ seed }) => seed);

/** Shows the whole app in a theme, without keeping it. */
export const tryTheme = (seed: ThemeSeed) => useTried.setState({ seed });

export const endTrial = () => useTried.setState({ seed: undefined });

/** The last colour stays stored under the system's theme. */
export function withSeed(stored: StoredTheme, seed: ThemeSeed): StoredTheme {
  return seed === null
    ? { devThemeSeed: stored.devThemeSeed, devThemeOverrideEnabled: false }
    : { devThemeSeed: seed, devThemeOverrideEnabled: true };
}

export function storedSeed({ devThemeSeed, devThemeOverrideEnabled }: StoredTheme): ThemeSeed {
  return devThemeOverrideEnabled ? devThemeSeed : null;
}

export function keepTheme(seed: ThemeSeed): void {
  const state = useAppStore.getState();
  const { devThemeSeed, devThemeOverrideEnabled } = withSeed(state, seed);
  state.setDevThemeSeed(devThemeSeed);
  state.setDevThemeOverrideEnabled(devThemeOverrideEnabled);
}
