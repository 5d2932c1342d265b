import { router } from "expo-router";
import { useAppStore } from "@/store/appStore";
import type { SettingRow, SettingsGroup } from "@/ui/settings/settingRows";
import { SCREENSHOT_FIXTURES } from "./fixtures";

const rows = SCREENSHOT_FIXTURES.map(({ id, devLabel, route, params, buildPins }): SettingRow => ({
  icon: "camera",
  label: () => devLabel,
  subtitle: (state) =>
    state.activeScreenshotFixtureId === id ? `Staged · ${buildPins().length} pins` : "",
  searchTerms: "screenshot store capture",
  onPress({ setActiveScreenshotFixtureId }) {
    setActiveScreenshotFixtureId(id);
    router.push({ pathname: route, params });
  },
}));

/** In English: for those who take the pictures of the app. */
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
