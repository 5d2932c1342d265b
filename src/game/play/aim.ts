import { DEG_PER_RAD, RAD_PER_DEG } from "@/geo/geodesy";
import { circularSigmaDeg } from "./confidence";

/** How long the headings that count are kept. */
const WINDOW_MS = 1000;
const STEADY_MIN_SPAN_MS = 700;
const STEADY_MAX_SIGMA_DEG = 6;
const UNSTABLE_AFTER_MS = 1500;
/** Without headings for this long the hand doesn't count as steady. */
const SILENCE_MS = 1000;

interface HeadingSample {
  atMs: number;
  cos: number;
  sin: number;
}

export interface HeadingSummary {
  /** In 0..360. */
  meanDeg: number;
  /** Length of the mean vector: 1 for equal headings, 0 for headings all around. */
  resultant: number;
  spanMs: number;
}

export interface AimState {
  /** The hand is still enough to lock in. */
  steady: boolean;
  /** The hand has been unsteady for a while. */
  unstable: boolean;
}

export const NOT_AIMED: AimState = { steady: false, unstable: false };

export function summarizeHeading(samples: readonly HeadingSample[]): HeadingSummary | null {
  const [oldest] = samples;
  if (!oldest) return null;
  let cos = 0;
  let sin = 0;
  for (const sample of samples) {
    cos += sample.cos / samples.length;
    sin += sample.sin / samples.length;
  }
  return {
    meanDeg: (Math.atan2(sin, cos) * DEG_PER_RAD + 360) % 360,
    resultant: Math.hypot(cos, sin),
    spanMs: samples.at(-1)!.atMs - oldest.atMs,
  };
}

/** Mean and steadiness of the latest headings. Times are those of `performance.now()`. */
export function createAim() {
  let samples: HeadingSample[] = [];
  let unsteadySinceMs: number | null = null;

  function summary(nowMs: number): HeadingSummary | null {
    if (nowMs - (samples.at(-1)?.atMs ?? -Infinity) > SILENCE_MS) return null;
    return summarizeHeading(samples);
  }

  return {
    summary,
    add(headingDeg: number, atMs: number): void {
      const angle = headingDeg * RAD_PER_DEG;
      samples = samples.filter((sample) => sample.atMs >= atMs - WINDOW_MS);
      samples.push({ atMs, cos: Math.cos(angle), sin: Math.sin(angle) });
    },
    check(nowMs: number): AimState {
      const seen = summary(nowMs);
      if (!seen || seen.spanMs < STEADY_MIN_SPAN_MS) {
        unsteadySinceMs = null;
        return NOT_AIMED;
      }
      const steady = circularSigmaDeg(seen.resultant) <= STEADY_MAX_SIGMA_DEG;
      unsteadySinceMs = steady ? null : (unsteadySinceMs ?? nowMs);
      const unstable = unsteadySinceMs !== null && nowMs - unsteadySinceMs >= UNSTABLE_AFTER_MS;
      return { steady, unstable };
    },
  };
}

export type Aim = ReturnType<typeof createAim>;
