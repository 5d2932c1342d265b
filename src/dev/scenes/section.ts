/*
 * Builds a settings group with one row per fixture, made once when the module loads, and a last
 * row that ends the staging. The rows keep no state: texts and visibility come from the store
 * state passed in, and presses write the active fixture id back.
 */
import { router } from "expo-router";
import { useAppStore } from "@/store/appStore";
import type { SettingRow, SettingsGroup } from "@/ui/settings/settingRows";
import { SCREENSHOT_FIXTURES } from "./fixtures";
import { screenshotFixtureWarnings } from "./fixtureWarnings";

const rows = SCREENSHOT_FIXTURES.map((fixture): SettingRow => {
  const { id, devLabel, route, params, buildPins } = fixture;
  return {
    icon: "camera",
    label: () => devLabel,
    // Warnings take the place of the staged status, one to a line. Pins are built for the active
    // fixture only, to count them.
    subtitle(state) {
      const { preciseDistance, devForceEtaArr, activeScreenshotFixtureId } = state;
      const warnings = screenshotFixtureWarnings(fixture, preciseDistance, devForceEtaArr);
      if (warnings.length > 0) return warnings.join("\n");
      return activeScreenshotFixtureId === id ? `Staged · ${buildPins().length} pins` : "";
    },
    searchTerms: "screenshot store capture",
    // The id is set first, so the store already names the fixture when the screen opens.
    onPress({ setActiveScreenshotFixtureId }) {
      setActiveScreenshotFixtureId(id);
      router.push({ pathname: route, params });
    },
  };
});

/** Screenshot section of the settings; for developers, so in English only. */
export const SCENES: SettingsGroup = {
  sectionKey: "screenshots",
  label: () => "Store Screenshots",
  keywords: "capture shots store listing",
  icon: "camera",
  rows: [
    ...rows,
    {
      icon: "rotate-left",
      label: () => "Back to your own pins",
      isShown: (state) => state.activeScreenshotFixtureId !== null,
      onPress: () => useAppStore.getState().setActiveScreenshotFixtureId(null),
    },
  ],
};
