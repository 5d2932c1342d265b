import { useEffect, useState } from "react";
import { DEV_TAB_ENABLED, SCREENSHOT_MODE_ENABLED } from "@/platform/buildFlags";
import { untilLoaded } from "@/platform/untilLoaded";
import { useAppStore } from "@/store/appStore";
import { useM3Colors } from "@/theme/ThemeContext";
import type { SettingsGroup } from "@/ui/settings/settingRows";
import { sectionsOf } from "./sections";

// The condition must be literal, so that the bundler removes the import from release builds.
const loadScenes =
  __DEV__ || process.env.EXPO_PUBLIC_SCREENSHOT_MODE_ENABLED === "1"
    ? async () => (await import("@/dev/scenes/section")).SCENES
    : null;

/** The sections of the settings; with the screenshot section if it is enabled. */
export function useSections(): readonly SettingsGroup[] {
  const isEnabled = useAppStore(
    (state) => SCREENSHOT_MODE_ENABLED && (!DEV_TAB_ENABLED || state.devStoreScreenshots),
  );
  const [scenes, setScenes] = useState<SettingsGroup | null>(null);
  useEffect(() => {
    if (loadScenes && isEnabled) void untilLoaded("the staged scenes", loadScenes).then(setScenes);
  }, [isEnabled]);
  const sections = sectionsOf(useM3Colors().dark);
  return isEnabled && scenes ? [...sections, scenes] : sections;
}
