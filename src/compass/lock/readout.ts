import { normalizeDeg, signedAngularDelta } from "@/geo/bearings";

/** What the middle of the dial tells: the heading or, with a bearing to hold, how to get back to it. */
export type Readout = "heading" | "onCourse" | "turnLeft" | "turnRight" | "turnAround";

/** Each state is left a little later than it is entered, so that a walking hand doesn't flicker. */
const ON_COURSE_ENTER_DEG = 8;
const ON_COURSE_EXIT_DEG = 12;
const TURN_AROUND_ENTER_DEG = 135;
const TURN_AROUND_EXIT_DEG = 120;

/** How far the heading lies clockwise of the locked bearing, in [-180, 180). */
export function offCourseDeg(headingDeg: number, lockedDeg: number): number {
  "worklet";
  return signedAngularDelta(normalizeDeg(lockedDeg), normalizeDeg(headingDeg));
}

export function nextReadout(now: Readout, headingDeg: number, lockedDeg: number | null): Readout {
  "worklet";
  if (lockedDeg === null) return "heading";
  const offDeg = offCourseDeg(headingDeg, lockedDeg);
  const awayDeg = Math.abs(offDeg);
  if (awayDeg <= (now === "onCourse" ? ON_COURSE_EXIT_DEG : ON_COURSE_ENTER_DEG)) return "onCourse";
  if (awayDeg >= (now === "turnAround" ? TURN_AROUND_EXIT_DEG : TURN_AROUND_ENTER_DEG)) {
    return "turnAround";
  }
  return offDeg > 0 ? "turnLeft" : "turnRight";
}

/** A full turn reads 0. */
export function wholeDegrees(deg: number): number {
  "worklet";
  return Math.round(normalizeDeg(deg)) % 360;
}
