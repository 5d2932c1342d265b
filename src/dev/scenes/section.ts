import { router } from "expo-router";
import type { Section } from "@/pins/fab/SectionFab";
import { useAppStore } from "@/store/appStore";
import type { SettingRow } from "@/ui/settings/settingRows";
import { SCREENSHOT_FIXTURES } from "./scenes";

const rows = SCREENSHOT_FIXTURES.map(({ id, label, opens, build }): SettingRow => ({
  icon: "camera",
  label: () => label,
  subtitle: (state) =>
    state.activeScreenshotFixtureId === id
      ? `Staged · ${build().fields.pins?.length ?? 0} pins`
      : "",
  searchTerms: "screenshot store capture",
  press({ setActiveScreenshotFixtureId }) {
    setActiveScreenshotFixtureId(id);
    router.push(opens);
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
