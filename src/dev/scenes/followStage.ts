import { i18n } from "@/i18n";
import { DEV_TAB_ENABLED, SCREENSHOT_MODE_ENABLED } from "@/platform/buildFlags";
import { useAppStore } from "@/store/appStore";
import { demoData } from "./demoData";
import { buildScene } from "./scenes";

/** Shows what the developer's settings ask for in place of the user's own, until it is stopped. */
export function followStage(): () => void {
  function stage() {
    const { activeScreenshotFixtureId, devShowMockData, setStaged } = useAppStore.getState();
    // What an earlier build has stored counts for nothing in one that couldn't switch it off.
    const scene = SCREENSHOT_MODE_ENABLED ? buildScene(activeScreenshotFixtureId) : null;
    setStaged(scene ?? (DEV_TAB_ENABLED && devShowMockData ? demoData() : null));
  }
  const { activeScreenshotFixtureId, devShowMockData } = useAppStore.getState();
  if (activeScreenshotFixtureId || devShowMockData) stage();
  const endStoreWatch = useAppStore.subscribe((state, before) => {
    const isAsked =
      state.activeScreenshotFixtureId !== before.activeScreenshotFixtureId ||
      state.devShowMockData !== before.devShowMockData;
    if (isAsked) stage();
  });
  // Names are in its language.
  const endLanguageWatch = i18n.onLanguageChanged(stage);
  return () => {
    endStoreWatch();
    endLanguageWatch();
    useAppStore.getState().setStaged(null);
  };
}
