import { openAndroidSettings } from "@/platform/links";
import {
  fixBatteryRestriction,
  getBatteryRestriction,
  isLocationOffWithScreen,
} from "@/platform/power";

/**
 * Battery settings that interrupt a recording. "restricted": the system ends it when the app leaves the
 * screen. "saver": the battery saver gives no positions while the screen is off.
 */
export type BatteryProblem = "restricted" | "saver";

/** Problems answered with "Later". They aren't asked about again in this process. */
const ignored = new Set<BatteryProblem>();

export const ignoreBatteryProblem = (problem: BatteryProblem) => void ignored.add(problem);

/** The first problem that the user hasn't ignored, or null. */
export function findBatteryProblem(): BatteryProblem | null {
  if (!ignored.has("restricted") && getBatteryRestriction() === "restricted") return "restricted";
  return !ignored.has("saver") && isLocationOffWithScreen() ? "saver" : null;
}

/** Opens the system page that has the setting. */
export const fixBatteryProblem = (problem: BatteryProblem): Promise<boolean> =>
  problem === "restricted"
    ? fixBatteryRestriction(problem)
    : openAndroidSettings("android.settings.BATTERY_SAVER_SETTINGS");
