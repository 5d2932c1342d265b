import { TROPHIES } from "@/rules/trophies";
import { useAppStore } from "@/store/appStore";
import type { SettingsGroup } from "@/ui/settings/settingRows";
import { action } from "./actionRows";
import { LastErrorPanel } from "./LastErrorPanel";
import { english } from "./rowKinds";
import { WeatherExchangesRow } from "./WeatherExchangesRow";

export const DIAGNOSTICS: SettingsGroup = {
  label: english("Diagnostics"),
  rows: [{ label: english("Last error"), Live: LastErrorPanel }],
};

export const WEATHER: SettingsGroup = {
  label: english("Weather"),
  rows: [{ label: english("Weather Exchanges"), Live: WeatherExchangesRow }],
};

export const GAME: SettingsGroup = {
  label: english("Game Mode"),
  rows: [
    action({
      icon: "trophy",
      label: "Preview Trophy Toast",
      subtitle: english(
        "Fires the celebration for a random real trophy — nothing is actually earned",
      ),
      press() {
        const { id } = TROPHIES[Math.floor(Math.random() * TROPHIES.length)]!;
        useAppStore.getState().showTrophyToast({ key: `dev-${Date.now()}`, trophyId: id });
      },
    }),
  ],
};
