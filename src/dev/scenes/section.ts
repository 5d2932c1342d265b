import { router } from "expo-router";
import type { Section } from "@/ui/settings/SectionFab";
import { useAppStore } from "@/store/appStore";
import type { SettingRow } from "@/ui/settings/settingRows";
import { SCREENSHOT_FIXTURES } from "./fixtures";

const rows = SCREENSHOT_FIXTURES.map(({ id, devLabel, route, params, buildPins }): SettingRow => ({
  icon: "camera",
  label: () => devLabel,
  subtitle: (state) =>
    state.activeScreenshotFixtureId === id ? `Staged · ${buildPins().length} pins` : "",
  searchTerms: "screenshot store capture",
  press({ setActiveScreenshotFixtureId }) {
    setActiveScreenshotFixtureId(id);
    router.push({ pathname: route, params });
  },
}));

/** In English: for those who take the pictures of the app. */
export const SCENES: Section = {
  icon: "camera",
  group: {
    label: () => "Store Screenshots",
    searchTerms: "capture shots store listing",
    rows: [
      ...rows,
      {
        icon: "rotate-left",
        label: () => "Back to your own pins",
        isShown: (state) => state.activeScreenshotFixtureId !== null,
        press: () => useAppStore.getState().setActiveScreenshotFixtureId(null),
      },
    ],
  },
};
