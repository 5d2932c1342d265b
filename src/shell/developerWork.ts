import { startAfter } from "@/lib/startAfter";
import { untilLoaded } from "@/platform/untilLoaded";

// The condition must be literal, so that the bundler removes the import from release builds.
const HAS_TOOLS =
  __DEV__ ||
  process.env.EXPO_PUBLIC_DEV_TAB_ENABLED === "1" ||
  process.env.EXPO_PUBLIC_SCREENSHOT_MODE_ENABLED === "1";

/** Background work of the developer tools. */
export function startDeveloperWork(): () => void {
  if (!HAS_TOOLS) return () => {};
  const loading = untilLoaded("the staged scenes", () => import("@/dev/scenes/startStagedData"));
  return startAfter(loading, ({ startStagedData }) => startStagedData());
}
