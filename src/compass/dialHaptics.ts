import { angularDiff, normalizeDeg } from "@/geo/bearings";
import { hapticOnBearing } from "@/theme/haptics";
import { createTicks } from "./ticks";

const ON_BEARING_HAPTIC_ENTER_DEG = 2;
const ON_BEARING_HAPTIC_EXIT_DEG = 5;

interface DialHaptics {
  /** To be called with every heading of the dial and the locked bearing. */
  turn: (headingDeg: number, lockedDeg: number | null, nowMs: number) => void;
  arm: (isArmed: boolean) => void;
}

/** Haptics of the dial: its marks, and the return to the locked bearing. */
export function createDialHaptics(): DialHaptics {
  const tick = createTicks();
  let isArmed = false;
  let previousDeg: number | null = null;
  let heldDeg: number | null = null;
  let isOnBearing = false;

  function hold(headingDeg: number, lockedDeg: number | null): void {
    if (lockedDeg !== heldDeg) {
      heldDeg = lockedDeg;
      // No haptic for a new lock: the phone points there already, and the button has played one.
      isOnBearing = lockedDeg !== null;
    }
    if (heldDeg === null) return;
    const offDeg = angularDiff(heldDeg, headingDeg);
    if (isOnBearing) {
      isOnBearing = offDeg <= ON_BEARING_HAPTIC_EXIT_DEG;
    } else if (offDeg < ON_BEARING_HAPTIC_ENTER_DEG) {
      isOnBearing = true;
      if (isArmed) hapticOnBearing();
    }
  }

  return {
    arm(next) {
      isArmed = next;
    },
    turn(headingDeg, lockedDeg, nowMs) {
      const deg = normalizeDeg(headingDeg);
      if (previousDeg !== null && isArmed) tick(previousDeg, deg, nowMs);
      previousDeg = deg;
      hold(deg, lockedDeg);
    },
  };
}
