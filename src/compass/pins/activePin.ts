import { angularDiff } from "@/geo/bearings";

/** Hysteresis of the active pin. */
const PIN_REVEAL_ENTER_DEG = 4;
const PIN_REVEAL_EXIT_DEG = 9;

/**
 * The index of the bearing that the phone points at, -1 for none; of equally near ones the first.
 * Runs on every heading sample and allocates nothing.
 */
export function activeIndexAt(
  headingDeg: number,
  bearings: readonly number[],
  activeIndex: number,
): number {
  "worklet";
  let best = -1;
  let smallest = Infinity;
  for (let index = 0; index < bearings.length; index++) {
    const away = angularDiff(headingDeg, bearings[index]!);
    const reach = index === activeIndex ? PIN_REVEAL_EXIT_DEG : PIN_REVEAL_ENTER_DEG;
    // Also skips NaN, the bearing of an absent body.
    if (!(away < reach && away < smallest)) continue;
    best = index;
    smallest = away;
  }
  return best;
}
