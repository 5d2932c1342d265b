import { normalizeDeg, shorterTurn } from "@/geo/bearings";

/** What the middle of the dial shows: the heading or, with a locked bearing, how to turn back to it. */
export const STATE = {
  UNLOCKED: 0,
  ON_COURSE: 1,
  TURN_LEFT: 2,
  TURN_RIGHT: 3,
  TURN_AROUND: 4,
} as const;
export type ReadoutState = (typeof STATE)[keyof typeof STATE];

/** Hysteresis against flicker. */
const ON_COURSE_ENTER_DEG = 8;
const ON_COURSE_EXIT_DEG = 12;
const TURN_AROUND_ENTER_DEG = 135;
const TURN_AROUND_EXIT_DEG = 120;

/** How far the heading lies clockwise of the locked bearing, in [-180, 180). */
export function offCourseDeg(headingDeg: number, lockedDeg: number): number {
  "worklet";
  return shorterTurn(lockedDeg, headingDeg);
}

export function nextReadout(
  now: ReadoutState,
  headingDeg: number,
  lockedDeg: number | null,
): ReadoutState {
  "worklet";
  if (lockedDeg === null) return STATE.UNLOCKED;
  const offDeg = offCourseDeg(headingDeg, lockedDeg);
  const awayDeg = Math.abs(offDeg);
  if (awayDeg <= (now === STATE.ON_COURSE ? ON_COURSE_EXIT_DEG : ON_COURSE_ENTER_DEG)) {
    return STATE.ON_COURSE;
  }
  if (awayDeg >= (now === STATE.TURN_AROUND ? TURN_AROUND_EXIT_DEG : TURN_AROUND_ENTER_DEG)) {
    return STATE.TURN_AROUND;
  }
  return offDeg > 0 ? STATE.TURN_LEFT : STATE.TURN_RIGHT;
}

/** Rounds to whole degrees, 0 to 359. */
export function wholeDegrees(deg: number): number {
  "worklet";
  return Math.round(normalizeDeg(deg)) % 360;
}

/** "0°" up to "359°". */
export function formatBearingText(deg: number): string {
  "worklet";
  return `${wholeDegrees(deg)}°`;
}
