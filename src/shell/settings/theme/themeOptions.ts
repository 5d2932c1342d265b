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

export interface ThemeOption {
  seed: ThemeSeed;
  label: TextKey;
  /** Where the label is too short to be understood by ear. */
  spoken?: TextKey;
}

/** Always dark. */
export const BOLD_THEMES: readonly ThemeOption[] = [
  { seed: PELLMORA_THEME_SEED, label: "settings.themePellmora" },
  { seed: DEVUVOVA_THEME_SEED, label: "settings.themeDevuvova" },
  { seed: EMBER_THEME_SEED, label: "settings.themeEmber" },
  { seed: NATURE_THEME_SEED, label: "settings.themeNature" },
  { seed: YELLOW_THEME_SEED, label: "settings.themeSunny" },
  { seed: DORIRO_THEME_SEED, label: "settings.themeDoriro" },
  { seed: CARBON_THEME_SEED, label: "settings.themeCarbon" },
];

/** As light or dark as the system. */
export const ADAPTIVE_THEMES: readonly ThemeOption[] = [
  { seed: null, label: "themePicker.system" },
  { seed: RED_THEME_SEED, label: "settings.themeRed" },
  { seed: ORANGE_THEME_SEED, label: "settings.themeOrange" },
  { seed: GREEN_THEME_SEED, label: "settings.themeGreen" },
  { seed: BLUE_THEME_SEED, label: "settings.themeBlue" },
  { seed: CYAN_THEME_SEED, label: "settings.themeCyan" },
  { seed: PURPLE_THEME_SEED, label: "settings.themePurple" },
  { seed: BROWN_THEME_SEED, label: "settings.themeBrown" },
  { seed: BW_THEME_SEED, label: "settings.themeBW", spoken: "a11y.settings.themeBW" },
];
