/*
 * Tells whether a heading is in a zone; callers pass in the last result, which selects the limit
 * for entering or leaving.
 */
import { angularDiff, normalizeDeg } from "@/geo/bearings";

const NORTH_RED_ENTER_DEG = 3;
const NORTH_RED_EXIT_DEG = 3;
const CARDINAL_ENTER_DEG = 2;
const CARDINAL_EXIT_DEG = 6;

export function isNearNorth(isNear: boolean, headingDeg: number): boolean {
  "worklet";
  const awayDeg = angularDiff(headingDeg, 0);
  return isNear ? awayDeg <= NORTH_RED_EXIT_DEG : awayDeg < NORTH_RED_ENTER_DEG;
}

export function isOnCardinal(isOn: boolean, headingDeg: number): boolean {
  "worklet";
  // 354.1 leaves 84.1, so the nearest cardinal point is 5.9° away.
  const quarterDeg = normalizeDeg(headingDeg) % 90;
  return Math.min(quarterDeg, 90 - quarterDeg) < (isOn ? CARDINAL_EXIT_DEG : CARDINAL_ENTER_DEG);
}
