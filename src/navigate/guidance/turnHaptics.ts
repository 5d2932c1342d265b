import { createTicks } from "@/compass/ticks";
import { angularDiff } from "@/geo/bearings";
import { useAppStore } from "@/store/appStore";
import { hapticPinSweep } from "@/theme/haptics";

/** No haptics for the first headings, which change before the user turns. */
const ARMING_MS = 1000;
const ON_TARGET_DEG = 4;
const OFF_TARGET_DEG = 9;
const SWEEP_SPACING_MS = 700;

/** Haptics for the marks that the turning dial crosses, and for pointing at the target. */
export function createTurnHaptics() {
  let armedAtMs: number | null = null;
  let previousDeg: number | null = null;
  const tick = createTicks();
  let isOnTarget = false;
  let lastSweepMs = -Infinity;

  function areHapticsOn(nowMs: number): boolean {
    const { hapticProfile, showCompass } = useAppStore.getState();
    return hapticProfile !== "off" && showCompass && armedAtMs !== null && nowMs >= armedAtMs;
  }

  return {
    /** Call with each heading as shown on the dial, from 0 to 360. */
    turn(dialDeg: number, nowMs: number): void {
      armedAtMs ??= nowMs + ARMING_MS;
      if (previousDeg !== null && areHapticsOn(nowMs)) tick(previousDeg, dialDeg, nowMs);
      previousDeg = dialDeg;
    },
    /** Call with each angle between the heading and the target while the arrow is shown. */
    aim(relativeDeg: number, nowMs: number): void {
      if (!areHapticsOn(nowMs)) return;
      const offDeg = angularDiff(relativeDeg, 0);
      if (isOnTarget) {
        isOnTarget = offDeg <= OFF_TARGET_DEG;
      } else if (offDeg < ON_TARGET_DEG) {
        isOnTarget = true;
        if (nowMs - lastSweepMs < SWEEP_SPACING_MS) return;
        lastSweepMs = nowMs;
        hapticPinSweep();
      }
    },
  };
}
