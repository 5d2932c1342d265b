import { useEffect, useState } from "react";
import type { Section } from "@/ui/settings/SectionFab";
import { DEV_TAB_ENABLED, SCREENSHOT_MODE_ENABLED } from "@/platform/buildFlags";
import { untilLoaded } from "@/platform/untilLoaded";
import { useAppStore } from "@/store/appStore";
import { SECTIONS } from "./sections";

// Spelt out here, so that a build without scenes is also without their code.
const loadScenes =
  __DEV__ || process.env.EXPO_PUBLIC_SCREENSHOT_MODE_ENABLED === "1"
    ? async () => (await import("@/dev/scenes/section")).SCENES
    : null;

/** The settings' sections, and below them the staged scenes for those who take pictures of the app. */
export function useSections(): readonly Section[] {
  const isAsked = useAppStore(
    (state) => SCREENSHOT_MODE_ENABLED && (!DEV_TAB_ENABLED || state.devStoreScreenshots),
  );
  const [scenes, setScenes] = useState<Section | null>(null);
  useEffect(() => {
    if (loadScenes && isAsked) void untilLoaded("the staged scenes", loadScenes).then(setScenes);
  }, [isAsked]);
  return isAsked && scenes ? [...SECTIONS, scenes] : SECTIONS;
}
