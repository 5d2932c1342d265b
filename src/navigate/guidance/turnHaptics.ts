import { crossedDetent, type Detent } from "@/compass/detents";
import { normalizeDeg, signedAngularDelta } from "@/geo/bearings";
import { useAppStore } from "@/store/appStore";
import {
  hapticCardinalTick,
  hapticMajorTick,
  hapticMinorTick,
  hapticPinSweep,
  hapticUltraMinorTick,
  MINOR_TICK_HAPTIC_MIN_INTERVAL_MS,
  ULTRA_MINOR_TICK_HAPTIC_MIN_INTERVAL_MS,
} from "@/theme/haptics";

/** The first headings after the start are no turn that the user made. */
const ARMING_MS = 1000;
/** A mark is felt again once the heading has been this far from it. */
const REARM_DEG = 1;
const ON_TARGET_DEG = 4;
const OFF_TARGET_DEG = 9;
const SWEEP_SPACING_MS = 700;

const TICKS: Record<Detent["tier"], { play: () => void; spacingMs: number; textured: boolean }> = {
  cardinal: { play: hapticCardinalTick, spacingMs: 0, textured: false },
  major: { play: hapticMajorTick, spacingMs: 0, textured: false },
  minor: { play: hapticMinorTick, spacingMs: MINOR_TICK_HAPTIC_MIN_INTERVAL_MS, textured: true },
  ultraMinor: {
    play: hapticUltraMinorTick,
    spacingMs: ULTRA_MINOR_TICK_HAPTIC_MIN_INTERVAL_MS,
    textured: true,
  },
};

/** What the hand feels while the phone turns: the marks of the compass, and the target ahead. */
export function createTurnHaptics() {
  let armedAtMs: number | null = null;
  let previousDeg: number | null = null;
  let lastTickDeg: number | null = null;
  let isOnTarget = false;
  let sweptAtMs = -Infinity;
  const tickedAtMs = { cardinal: 0, major: 0, minor: 0, ultraMinor: 0 };

  function isFelt(nowMs: number): boolean {
    const { hapticProfile, showCompass } = useAppStore.getState();
    return hapticProfile !== "off" && showCompass && armedAtMs !== null && nowMs >= armedAtMs;
  }

  function tick(fromDeg: number, toDeg: number, nowMs: number): void {
    const { hapticProfile, highDetailDial } = useAppStore.getState();
    const isTextured = hapticProfile === "textured";
    if (lastTickDeg !== null && Math.abs(signedAngularDelta(lastTickDeg, toDeg)) >= REARM_DEG) {
      lastTickDeg = null;
    }
    const detent = crossedDetent(fromDeg, toDeg, isTextured && highDetailDial);
    if (!detent || detent.deg === lastTickDeg) return;
    const { play, spacingMs, textured } = TICKS[detent.tier];
    if ((textured && !isTextured) || nowMs - tickedAtMs[detent.tier] < spacingMs) return;
    tickedAtMs[detent.tier] = nowMs;
    lastTickDeg = detent.deg;
    play();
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
