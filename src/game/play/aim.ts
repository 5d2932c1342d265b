import { DEG_PER_RAD, RAD_PER_DEG } from "@/geo/geodesy";
import { circularSigmaDeg } from "./confidence";

/** Older headings don't count. */
const AIM_WINDOW_MS = 1000;
const AIM_STEADY_MIN_SPAN_MS = 700;
const AIM_STEADY_MAX_SIGMA_DEG = 6;
/** Duration of unsteadiness after which the arrow glitches. */
const AIM_UNSTEADY_GLITCH_MS = 1500;
/** Without headings for this long the hand doesn't count as steady. */
const SILENCE_MS = 1000;

interface HeadingSample {
  /** Time by `performance.now()`. */
  t: number;
  /** Cosine and sine of the heading. */
  c: number;
  s: number;
}

export interface HeadingSummary {
  /** In 0..360. */
  meanDeg: number;
  /** Length of the mean vector: 1 for equal headings, 0 for headings all around. */
  resultant: number;
  spanMs: number;
  count: number;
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
  const count = samples.length;
  let cos = 0;
  let sin = 0;
  for (const { c, s } of samples) {
    cos += c / count;
    sin += s / count;
  }
  return {
    meanDeg: (Math.atan2(sin, cos) * DEG_PER_RAD + 360) % 360,
    resultant: Math.hypot(cos, sin),
    spanMs: samples.at(-1)!.t - oldest.t,
    count,
  };
}

/** Mean and steadiness of the latest headings. */
export function createAim() {
  let samples: HeadingSample[] = [];
  let unsteadySinceMs: number | null = null;

  function summary(nowMs: number): HeadingSummary | null {
    if (nowMs - (samples.at(-1)?.t ?? -Infinity) > SILENCE_MS) return null;
    return summarizeHeading(samples);
  }

  return {
    summary,
    add(headingDeg: number, atMs: number): void {
      const angle = headingDeg * RAD_PER_DEG;
      samples = samples.filter((sample) => sample.t >= atMs - AIM_WINDOW_MS);
      samples.push({ t: atMs, c: Math.cos(angle), s: Math.sin(angle) });
    },
    check(nowMs: number): AimState {
      const seen = summary(nowMs);
      if (!seen || seen.spanMs < AIM_STEADY_MIN_SPAN_MS) {
        unsteadySinceMs = null;
        return NOT_AIMED;
      }
      const steady = circularSigmaDeg(seen.resultant) <= AIM_STEADY_MAX_SIGMA_DEG;
      unsteadySinceMs = steady ? null : (unsteadySinceMs ?? nowMs);
      const unstable =
        unsteadySinceMs !== null && nowMs - unsteadySinceMs >= AIM_UNSTEADY_GLITCH_MS;
      return { steady, unstable };
    },
  };
}

export type Aim = ReturnType<typeof createAim>;
