const WARM_UP_SAMPLES = 10;
const FAST_WEIGHT = 0.3;
const DRIFT_WEIGHT = 0.02;
const DEPARTURE_RATIO = 0.15;
const DEPARTURE_UT = 12;
const DEPARTURE_HOLD_MS = 5000;
/** How long a change is shown. No other change is reported during that time. */
export const FIELD_CHANGED_DISPLAY_MS = 6000;

/**
 * Detects a lasting change of the magnetic field, such as next to a car. The returned function takes
 * each field strength in µT and returns true once per change.
 */
export function createFieldChangeDetector(): (strengthUt: number, nowMs: number) => boolean {
  let samples = 0;
  let sum = 0;
  let baseline = 0;
  let fast = 0;
  let departedAt: number | null = null;
  let shownUntil = 0;

  return (strengthUt, nowMs) => {
    if (samples < WARM_UP_SAMPLES) {
      samples += 1;
      sum += strengthUt;
      if (samples === WARM_UP_SAMPLES) baseline = fast = sum / WARM_UP_SAMPLES;
      return false;
    }
    fast += FAST_WEIGHT * (strengthUt - fast);
    const departure = Math.abs(fast - baseline);
    const hasDeparted =
      baseline > 0 && departure / baseline > DEPARTURE_RATIO && departure > DEPARTURE_UT;
    if (!hasDeparted) {
      departedAt = null;
      baseline += DRIFT_WEIGHT * (fast - baseline);
      return false;
    }
    departedAt ??= nowMs;
    if (nowMs - departedAt < DEPARTURE_HOLD_MS || nowMs < shownUntil) return false;
    baseline = fast;
    departedAt = null;
    shownUntil = nowMs + FIELD_CHANGED_DISPLAY_MS;
    return true;
  };
}
