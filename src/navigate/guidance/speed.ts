/** Debounces a condition: it has to hold for `enterMs` to switch on, and to fail for `leaveMs` to switch off. */
function createDebounce(enterMs: number, leaveMs: number) {
  let since: { holds: boolean; ms: number } | null = null;
  let isOn = false;
  /** `isSettled`: the condition has stayed the same for long enough. */
  return (holds: boolean, nowMs: number): { isOn: boolean; isSettled: boolean } => {
    if (since?.holds !== holds) since = { holds, ms: nowMs };
    const isSettled = nowMs - since.ms >= (holds ? enterMs : leaveMs);
    if (isSettled) isOn = holds;
    return { isOn, isSettled };
  };
}

const FAST_MPS = 4.5;
const STRIDE_MPS = 2.5;
export const MOVING_MPS = 0.3;
const MAX_ACCELERATION_MPS2 = 10;
const FRESH_MS = 3000;
/** Without detected steps, lower GPS speeds count as standing still. */
const TRUSTED_MPS = 2;
const PACE_BAND = 1.5;

interface Speedometer {
  smoothGpsSpeed: (speedMps: number, nowMs: number) => void;
  /** The user's speed, 0 while standing still. `paceMps` is that of `WalkingState`. */
  read: (paceMps: number | null, nowMs: number) => number;
}

/** Smooths GPS speeds, which are noisy at walking pace and above 0 at rest. */
export function createSpeedometer(): Speedometer {
  const fast = createDebounce(3000, 5000);
  const moving = createDebounce(1500, 1500);
  let isFast = false;
  let smoothedMps = 0;
  let movingMps = 0;
  let sampleAtMs: number | null = null;

  function smooth(speedMps: number, nowMs: number): number {
    const elapsedS = sampleAtMs === null ? 0 : (nowMs - sampleAtMs) / 1000;
    if (elapsedS <= 0) return speedMps;
    const stepMps = MAX_ACCELERATION_MPS2 * Math.min(elapsedS, 2);
    const targetMps = Math.max(smoothedMps - stepMps, Math.min(smoothedMps + stepMps, speedMps));
    const timeConstantS = smoothedMps < STRIDE_MPS ? 2.5 : 1;
    return smoothedMps + (1 - Math.exp(-elapsedS / timeConstantS)) * (targetMps - smoothedMps);
  }

  return {
    smoothGpsSpeed(speedMps, nowMs) {
      isFast = fast(speedMps >= FAST_MPS, nowMs).isOn;
      smoothedMps = smooth(speedMps, nowMs);
      sampleAtMs = nowMs;
      const isMoving = smoothedMps >= MOVING_MPS;
      if (moving(isMoving, nowMs).isSettled) movingMps = isMoving ? smoothedMps : 0;
    },
    read(paceMps, nowMs) {
      const isFresh = sampleAtMs !== null && nowMs - sampleAtMs <= FRESH_MS;
      const gpsMps = isFresh ? movingMps : 0;
      const pace = isFast ? null : paceMps;
      if (gpsMps < MOVING_MPS) return pace ?? 0;
      if (pace === null) return gpsMps >= TRUSTED_MPS ? gpsMps : 0;
      return gpsMps >= pace / PACE_BAND && gpsMps <= pace * PACE_BAND ? gpsMps : pace;
    },
  };
}
