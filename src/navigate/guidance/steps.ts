import type { Acceleration } from "@/platform/accelerometer";
import { WALKING_MPS } from "@/location/positionAge";

/** A step raises the acceleration by this much over its average, in g. */
const STEP_G = 0.08;
const LEAST_STEP_MS = 250;
/** Older steps are forgotten. */
const MEMORY_MS = 3000;
const STEP_LENGTH_M = 0.72;
const MAX_MPS = 4;
const LEAST_STEPS_PER_S = 0.5;
/** Largest coefficient of variation of a walk's step intervals. */
const MAX_VARIATION = 0.5;

/** The standard deviation of the times between the steps, as a share of their mean. */
function stepIntervalCoV(stepsMs: readonly number[]): number {
  if (stepsMs.length < 3) return Infinity;
  const intervals = stepsMs.slice(1).map((ms, i) => ms - stepsMs[i]!);
  const mean = intervals.reduce((sum, ms) => sum + ms, 0) / intervals.length;
  const variance = intervals.reduce((sum, ms) => sum + (ms - mean) ** 2, 0) / intervals.length;
  return mean > 0 ? Math.sqrt(variance) / mean : Infinity;
}

/** Detects walking and its speed from the accelerometer. */
export function createPedometer() {
  let usualG = 1;
  let wasStrong = false;
  let isWalking = false;
  let stepsMs: number[] = [];
  const lastMs = () => stepsMs.at(-1) ?? -Infinity;

  return {
    take({ x, y, z }: Acceleration, nowMs: number): void {
      const pullG = Math.hypot(x, y, z);
      if (!Number.isFinite(pullG)) return;
      usualG = 0.9 * usualG + 0.1 * pullG;
      const isStrong = pullG - usualG > STEP_G;
      const isStep = isStrong && !wasStrong && nowMs - lastMs() >= LEAST_STEP_MS;
      wasStrong = isStrong;
      if (!isStep) return;
      if (nowMs - lastMs() > MEMORY_MS) isWalking = false;
      stepsMs = [...stepsMs.filter((ms) => nowMs - ms <= MEMORY_MS), nowMs];
      isWalking ||= stepIntervalCoV(stepsMs) <= MAX_VARIATION;
    },
    /** Null for somebody who doesn't walk. */
    paceMps(nowMs: number): number | null {
      if (!isWalking || nowMs - lastMs() > MEMORY_MS) return null;
      const stepsPerS = ((stepsMs.length - 1) * 1000) / (lastMs() - stepsMs[0]!);
      const isKnown = stepsMs.length >= 3 && stepsPerS >= LEAST_STEPS_PER_S;
      return isKnown ? Math.min(MAX_MPS, stepsPerS * STEP_LENGTH_M) : WALKING_MPS;
    },
  };
}
