import { type BatteryProblem, getBatteryProblems } from "@/platform/power";

export type { BatteryProblem } from "@/platform/power";
export { fixBatteryRestriction as fixBatteryProblem } from "@/platform/power";

/** Problems answered with "Later". They aren't asked about again in this process. */
const ignored = new Set<BatteryProblem>();

export const ignoreBatteryProblem = (problem: BatteryProblem) => void ignored.add(problem);

/**
 * The worst problem that the user hasn't ignored, or null. "optimized" doesn't count: it spares the
 * foreground service of a recording.
 */
export const findBatteryProblem = (): BatteryProblem | null =>
  getBatteryProblems().find((found) => found !== "optimized" && !ignored.has(found)) ?? null;
