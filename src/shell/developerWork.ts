import { untilLoaded } from "@/platform/untilLoaded";

// Spelt out here, so that a build without these tools is also without their code.
const HAS_TOOLS =
  __DEV__ ||
  process.env.EXPO_PUBLIC_DEV_TAB_ENABLED === "1" ||
  process.env.EXPO_PUBLIC_SCREENSHOT_MODE_ENABLED === "1";

/** What the developer's tools do beside the screens. */
export function startDeveloperWork(): () => void {
  let isOver = false;
  let stop = () => {};
  if (HAS_TOOLS) {
    void untilLoaded("the staged scenes", () => import("@/dev/scenes/followStage")).then(
      ({ followStage }) => {
        if (!isOver) stop = followStage();
      },
    );
  }
  return () => {
    isOver = true;
    stop();
  };
}
