/*
 * Describes the choices of a theme picker as data, split by whether a theme has a single palette
 * or adapts to the system. A choice is a union told apart by `kind`, so a colour has to carry its
 * seed while the system choice carries none. `seedOf` flattens both into one `ThemeSeed`, which
 * lets callers map a whole list without looking at `kind`. The array order is kept by such a map,
 * so it also sets the order in which palettes are warmed.
 */
import type { TextKey } from "@/i18n";
import type { ThemeSeed } from "@/theme/chosenTheme";
import {
  BLUE_THEME_SEED,
  BROWN_THEME_SEED,
  BW_THEME_SEED,
  CARBON_THEME_SEED,
  CYAN_THEME_SEED,
  DEVUVOVA_THEME_SEED,
  DORIRO_THEME_SEED,
  EMBER_THEME_SEED,
  GREEN_THEME_SEED,
  NATURE_THEME_SEED,
  ORANGE_THEME_SEED,
  PELLMORA_THEME_SEED,
  PURPLE_THEME_SEED,
  RED_THEME_SEED,
  YELLOW_THEME_SEED,
} from "@/theme/seeds";

interface Labels {
  labelKey: TextKey;
  /** Accessibility label, if it differs. */
  a11yLabelKey?: TextKey;
}

/** A theme colour, or the theme that follows the system. */
export type ThemeOption = Labels & ({ kind: "color"; seed: string } | { kind: "system" });

/**
 * Null stands for the system theme, so callers must handle it before they ask for a palette. The
 * check of `kind` is also what lets TypeScript read `seed`, which the system choice doesn't have.
 */
export const seedOf = (option: ThemeOption): ThemeSeed =>
  option.kind === "color" ? option.seed : null;

/** Themes with one palette, which is dark. */
export const BOLD_THEMES: readonly ThemeOption[] = [
  { kind: "color", seed: PELLMORA_THEME_SEED, labelKey: "settings.themePellmora" },
  { kind: "color", seed: DEVUVOVA_THEME_SEED, labelKey: "settings.themeDevuvova" },
  { kind: "color", seed: EMBER_THEME_SEED, labelKey: "settings.themeEmber" },
  { kind: "color", seed: NATURE_THEME_SEED, labelKey: "settings.themeNature" },
  { kind: "color", seed: YELLOW_THEME_SEED, labelKey: "settings.themeSunny" },
  { kind: "color", seed: DORIRO_THEME_SEED, labelKey: "settings.themeDoriro" },
  { kind: "color", seed: CARBON_THEME_SEED, labelKey: "settings.themeCarbon" },
];

/** Themes that follow the system's light or dark scheme. */
export const ADAPTIVE_THEMES: readonly ThemeOption[] = [
  { kind: "system", labelKey: "themePicker.system" },
  { kind: "color", seed: RED_THEME_SEED, labelKey: "settings.themeRed" },
  { kind: "color", seed: ORANGE_THEME_SEED, labelKey: "settings.themeOrange" },
  { kind: "color", seed: GREEN_THEME_SEED, labelKey: "settings.themeGreen" },
  { kind: "color", seed: BLUE_THEME_SEED, labelKey: "settings.themeBlue" },
  { kind: "color", seed: CYAN_THEME_SEED, labelKey: "settings.themeCyan" },
  { kind: "color", seed: PURPLE_THEME_SEED, labelKey: "settings.themePurple" },
  { kind: "color", seed: BROWN_THEME_SEED, labelKey: "settings.themeBrown" },
  {
    kind: "color",
    seed: BW_THEME_SEED,
    labelKey: "settings.themeBW",
    a11yLabelKey: "a11y.settings.themeBW",
  },
];
