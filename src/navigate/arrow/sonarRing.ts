const PEAK_OPACITY = 0.7;
const LEAST_DUTY = 0.0001;

/** A ring is brightest when it appears and has gone by the end of its share of the cycle. */
export function ringAt(
  progress: number,
  duty: number,
  expand: number,
): { opacity: number; scale: number } {
  "worklet";
  const age = Math.min(1, progress / Math.max(duty, LEAST_DUTY));
  return { opacity: (1 - age) * PEAK_OPACITY, scale: 1 + age * expand };
}
