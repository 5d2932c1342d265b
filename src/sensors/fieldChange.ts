const WARM_UP_SAMPLES = 10;
const FAST_WEIGHT = 0.3;
const DRIFT_WEIGHT = 0.02;
const DEPARTURE_SHARE = 0.15;
const DEPARTURE_UT = 12;
const DEPARTURE_HOLD_MS = 5000;
/** How long the user is told; the next change waits its turn. */
export const FIELD_CHANGED_DISPLAY_MS = 6000;

/**
 * Notices that the field has become another one for good, as beside a car or a steel railing.
 * The returned function takes each strength in µT and is true at the sample that settles it.
 */
export function createFieldChangeDetector(): (strengthUt: number, nowMs: number) => boolean {
  let samples = 0;
  let sum = 0;
  let baseline = 0;
  let fast = 0;
  let departedAt: number | null = null;
  let toldUntil = 0;

  return (strengthUt, nowMs) => {
    if (samples < WARM_UP_SAMPLES) {
      samples += 1;
      sum += strengthUt;
      if (samples === WARM_UP_SAMPLES) baseline = fast = sum / WARM_UP_SAMPLES;
      return false;
    }
    fast += FAST_WEIGHT * (strengthUt - fast);
    const departure = Math.abs(fast - baseline);
    const isAway =
      baseline > 0 && departure / baseline > DEPARTURE_SHARE && departure > DEPARTURE_UT;
    if (!isAway) {
      departedAt = null;
      baseline += DRIFT_WEIGHT * (fast - baseline);
      return false;
    }
    departedAt ??= nowMs;
    if (nowMs - departedAt < DEPARTURE_HOLD_MS || nowMs < toldUntil) return false;
    baseline = fast;
    departedAt = null;
    toldUntil = nowMs + FIELD_CHANGED_DISPLAY_MS;
    return true;
  };
}
