import { type BatteryProblem, getBatteryProblems } from "@/platform/power";
import { useAppStore } from "@/store/appStore";

/** Problems answered with "Later". They aren't asked about again in this process. */
const ignored = new Set<BatteryProblem>();

export const ignoreBatteryProblem = (problem: BatteryProblem) => void ignored.add(problem);

/**
 * The worst problem to ask about before a recording, or null. "optimized" should spare the foreground
 * service of a recording. Some phones end it nevertheless: the user is asked about it once after each
 * recording that missed positions, ignored or not.
 */
export function findBatteryProblem(): BatteryProblem | null {
  const { hasLostRecording } = useAppStore.getState();
  const counts = (problem: BatteryProblem) =>
    problem === "optimized" ? hasLostRecording : !ignored.has(problem);
  return getBatteryProblems().find(counts) ?? null;
}
