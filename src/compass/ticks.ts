/*
 * Decides which haptic, if any, a movement of the heading plays. `crossedDetent` picks the mark,
 * `TICKS` gives its haptic and minimum spacing, and the closure remembers the last mark and the
 * last time of each tier. Each call of `createTicks` starts with a memory of its own.
 */
import { angularDiff } from "@/geo/bearings";
import { useAppStore } from "@/store/appStore";
import {
  hapticCardinalTick,
  hapticMajorTick,
  hapticMinorTick,
  hapticUltraMinorTick,
  MINOR_TICK_HAPTIC_MIN_INTERVAL_MS,
  ULTRA_MINOR_TICK_HAPTIC_MIN_INTERVAL_MS,
} from "@/theme/haptics";
import { crossedDetent, type DetentTier } from "./detents";

/** A mark plays its haptic again once the heading has been this far from it. */
const TICK_HAPTIC_REARM_DEG = 1;

const TICKS: Record<DetentTier, { play: () => void; spacingMs: number; textured: boolean }> = {
  cardinal: { play: hapticCardinalTick, spacingMs: 0, textured: false },
  major: { play: hapticMajorTick, spacingMs: 0, textured: false },
  minor: { play: hapticMinorTick, spacingMs: MINOR_TICK_HAPTIC_MIN_INTERVAL_MS, textured: true },
  ultraMinor: {
    play: hapticUltraMinorTick,
    spacingMs: ULTRA_MINOR_TICK_HAPTIC_MIN_INTERVAL_MS,
    textured: true,
  },
};

/** Plays the haptic of the strongest mark between two headings in [0, 360). */
export function createTicks(): (fromDeg: number, toDeg: number, nowMs: number) => void {
  let lastTickDeg: number | null = null;
  const tickedAtMs = { cardinal: 0, major: 0, minor: 0, ultraMinor: 0 };
  return (fromDeg, toDeg, nowMs) => {
    const { hapticProfile, highDetailDial } = useAppStore.getState();
    const isTextured = hapticProfile === "textured";
    // This runs before the comparison with `lastTickDeg`. After a tick at 90° a jitter around it
    // stays silent, but a heading of 91° lets 90° tick again.
    if (lastTickDeg !== null && angularDiff(lastTickDeg, toDeg) >= TICK_HAPTIC_REARM_DEG) {
      lastTickDeg = null;
    }
    const detent = crossedDetent(fromDeg, toDeg, isTextured && highDetailDial);
    if (!detent || detent.deg === lastTickDeg) return;
    const { play, spacingMs, textured } = TICKS[detent.tier];
    // Returning here leaves the memory untouched, so a suppressed mark can still play on a later
    // crossing.
    if ((textured && !isTextured) || nowMs - tickedAtMs[detent.tier] < spacingMs) return;
    tickedAtMs[detent.tier] = nowMs;
    lastTickDeg = detent.deg;
    play();
  };
}
