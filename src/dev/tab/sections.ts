import { TROPHIES } from "@/rules/trophies";
import { useAppStore } from "@/store/appStore";
import type { SettingsGroup } from "@/ui/settings/settingRows";
import { action } from "./rows/actionRows";
import { FLAGS } from "./rows/flags";
import { LastNativeErrorPanel } from "./rows/LastNativeErrorPanel";
import { NAVIGATION } from "./rows/navigation";
import { RALLY } from "./rows/rally";
import { RESETS } from "./rows/resets";
import { english, toggle } from "./rows/rowKinds";
import { COACH_MARKS, SIMULATED } from "./rows/simulated";
import { WeatherExchangesRow } from "./rows/statusRows";
import { TOOLS } from "./rows/tools";
import { TRAILS } from "./rows/trails";

const DIAGNOSTICS: SettingsGroup = {
  sectionKey: "diagnostics",
  label: english("Diagnostics"),
  icon: "bug",
  rows: [{ label: english("Last error"), Live: LastNativeErrorPanel }],
};

const WEATHER: SettingsGroup = {
  sectionKey: "weather",
  label: english("Weather"),
  icon: "cloud-sun",
  rows: [{ label: english("Weather Exchanges"), Live: WeatherExchangesRow }],
};

const GAME: SettingsGroup = {
  sectionKey: "game",
  label: english("Game Mode"),
  icon: "trophy",
  rows: [
    action({
      icon: "trophy",
      label: "Preview Trophy Toast",
      subtitle: english(
        "Fires the celebration for a random real trophy — nothing is actually earned",
      ),
      onPress() {
        const { id } = TROPHIES[Math.floor(Math.random() * TROPHIES.length)]!;
        useAppStore.getState().showTrophyToast({ key: `dev-${Date.now()}`, trophyId: id });
      },
    }),
  ],
};

const DATA: SettingsGroup = {
  sectionKey: "data",
  label: english("Data & Reset"),
  icon: "database",
  rows: [
    ...RESETS,
    toggle(
      "devShowMockData",
      "map-location-dot",
      "Show Mock Data",
      "Display demo pins instead of real data",
    ),
    toggle(
      "devStoreScreenshots",
      "camera",
      "Store Screenshots",
      "Adds a Store Screenshots section to the bottom of Settings, one row per shot. Each stages the real screen with fixed GPS, heading and clock so it can be captured once per language",
    ),
  ],
};

/** The developer tab from top to bottom. */
export const SECTIONS: readonly SettingsGroup[] = [
  DIAGNOSTICS,
  FLAGS,
  NAVIGATION,
  TRAILS,
  RALLY,
  TOOLS,
  SIMULATED,
  COACH_MARKS,
  DATA,
  WEATHER,
  GAME,
];
