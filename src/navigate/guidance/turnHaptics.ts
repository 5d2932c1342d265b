import { createTicks } from "@/compass/ticks";
import { normalizeDeg, signedAngularDelta } from "@/geo/bearings";
import { useAppStore } from "@/store/appStore";
import { hapticPinSweep } from "@/theme/haptics";

/** The first headings after the start aren't a turn of the user's. */
const ARMING_MS = 1000;
const ON_TARGET_DEG = 4;
const OFF_TARGET_DEG = 9;
const SWEEP_SPACING_MS = 700;

/** Haptics while the phone turns: for the marks of the compass and for the target ahead. */
export function createTurnHaptics() {
  let armedAtMs: number | null = null;
  let previousDeg: number | null = null;
  const tick = createTicks();
  let isOnTarget = false;
  let sweptAtMs = -Infinity;

  function isFelt(nowMs: number): boolean {
    const { hapticProfile, showCompass } = useAppStore.getState();
    return hapticProfile !== "off" && showCompass && armedAtMs !== null && nowMs >= armedAtMs;
  }

  return {
    /** Takes every heading as the dial shows it, in [0, 360). */
    turn(dialDeg: number, nowMs: number): void {
      armedAtMs ??= nowMs + ARMING_MS;
      if (previousDeg !== null && isFelt(nowMs)) tick(previousDeg, dialDeg, nowMs);
      previousDeg = dialDeg;
    },
    /** Takes the angle between the phone's heading and the target, while an arrow shows it. */
    aim(relativeDeg: number, nowMs: number): void {
      if (!isFelt(nowMs)) return;
      const offDeg = Math.abs(signedAngularDelta(0, normalizeDeg(relativeDeg)));
      if (isOnTarget) {
        isOnTarget = offDeg <= OFF_TARGET_DEG;
      } else if (offDeg < ON_TARGET_DEG) {
        isOnTarget = true;
        if (nowMs - sweptAtMs < SWEEP_SPACING_MS) return;
        sweptAtMs = nowMs;
        hapticPinSweep();
      }
    },
  };
}
