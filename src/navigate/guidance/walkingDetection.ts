import type { Acceleration } from "@/platform/accelerometer";
import { WALKING_MPS } from "@/platform/location/types";

/** A step raises the acceleration by this much above its average, in g. */
const STEP_G = 0.08;
const MIN_STEP_INTERVAL_MS = 250;
/** Older steps don't count; walking ends this long after the last step. */
const STEP_WINDOW_MS = 3000;
const STEP_LENGTH_M = 0.72;
const MAX_PACE_MPS = 4;
const MIN_STEPS_PER_S = 0.5;
/** Walking starts only with steps at least this regular. */
const MAX_INTERVAL_COV = 0.5;

export interface WalkingState {
  isWalking: boolean;
  /** Walking speed; null unless walking. */
  paceMps: number | null;
}

/** Coefficient of variation of the step intervals: their standard deviation divided by their mean. */
function stepIntervalCoV(stepTimesMs: readonly number[]): number {
  if (stepTimesMs.length < 3) return Infinity;
  const intervals = stepTimesMs.slice(1).map((ms, i) => ms - stepTimesMs[i]!);
  const mean = intervals.reduce((sum, ms) => sum + ms, 0) / intervals.length;
  const variance = intervals.reduce((sum, ms) => sum + (ms - mean) ** 2, 0) / intervals.length;
  return mean > 0 ? Math.sqrt(variance) / mean : Infinity;
}

/** Detects walking and its pace from the accelerometer. */
export function createWalkingDetection() {
  let baselineG = 1;
  let wasAboveThreshold = false;
  let isWalking = false;
  let stepTimesMs: number[] = [];
  const lastStepMs = () => stepTimesMs.at(-1) ?? -Infinity;

  return {
    handleSample({ x, y, z }: Acceleration, nowMs: number): void {
      const magnitudeG = Math.hypot(x, y, z);
      if (!Number.isFinite(magnitudeG)) return;
      baselineG = 0.9 * baselineG + 0.1 * magnitudeG;
      const isAboveThreshold = magnitudeG - baselineG > STEP_G;
      const isStep =
        isAboveThreshold && !wasAboveThreshold && nowMs - lastStepMs() >= MIN_STEP_INTERVAL_MS;
      wasAboveThreshold = isAboveThreshold;
      if (!isStep) return;
      if (nowMs - lastStepMs() > STEP_WINDOW_MS) isWalking = false;
      stepTimesMs = [...stepTimesMs.filter((ms) => nowMs - ms <= STEP_WINDOW_MS), nowMs];
      isWalking ||= stepIntervalCoV(stepTimesMs) <= MAX_INTERVAL_COV;
    },
    read(nowMs: number): WalkingState {
      if (!isWalking || nowMs - lastStepMs() > STEP_WINDOW_MS) {
        return { isWalking: false, paceMps: null };
      }
      const stepsPerS = ((stepTimesMs.length - 1) * 1000) / (lastStepMs() - stepTimesMs[0]!);
      const isPaceKnown = stepTimesMs.length >= 3 && stepsPerS >= MIN_STEPS_PER_S;
      const paceMps = isPaceKnown ? Math.min(MAX_PACE_MPS, stepsPerS * STEP_LENGTH_M) : WALKING_MPS;
      return { isWalking: true, paceMps };
    },
  };
}
