import type { SharedUserLocation } from "@/store/types";

/** Source of the travel heading; "hold" keeps the last direction of travel. */
export type HeadingMode = "compass" | "course" | "route" | "hold";

/** Speed from which the GPS course replaces the compass (5 mph). */
const COURSE_ENTER_MPS = 2.2352;
/** Speed down to which it stays; without a compass it also starts there. */
const COURSE_EXIT_MPS = 0.5;
const MAX_COURSE_ACCURACY_DEG = 35;
/** A course without a newer fix for this long is held. */
const STALE_MS = 3000;
/** Turning the phone by more than this ends a hold. */
const HOLD_TURN_DEG = 45;

type Motion = Pick<SharedUserLocation, "speed" | "course" | "courseAccuracy">;

/** Whether the fix has a reliable course: the user is moving, and the course is accurate. */
export function hasCourse({ speed, course, courseAccuracy }: Motion): boolean {
  const isAccurate = course != null && (courseAccuracy ?? 0) <= MAX_COURSE_ACCURACY_DEG;
  return isAccurate && (speed ?? 0) >= COURSE_EXIT_MPS;
}

/** While the user is snapped to a route, the GPS course is ignored. */
export function modeAfterFix(mode: HeadingMode, fix: Motion, hasCompass = true): HeadingMode {
  if (mode === "route") return mode;
  const isFast = (fix.speed ?? 0) >= COURSE_ENTER_MPS;
  if (hasCourse(fix) && (isFast || mode === "course" || !hasCompass)) return "course";
  return mode === "course" ? "hold" : mode;
}

/** Reason for the mode after a fix, for the GPS log. */
export function whyAfterFix(mode: HeadingMode, fix: Motion): string {
  const speed = `${(fix.speed ?? 0).toFixed(1)}m/s`;
  if (mode === "course") return speed;
  if (fix.course == null) return "no course";
  const accuracy = fix.courseAccuracy ?? 0;
  return accuracy > MAX_COURSE_ACCURACY_DEG ? `crsAcc ${Math.round(accuracy)}` : `slow ${speed}`;
}

export function modeAfterRoute(mode: HeadingMode, bearing: number | null): HeadingMode {
  if (bearing !== null) return "route";
  return mode === "route" ? "hold" : mode;
}

/** The mode between fixes: a stale course is held, and a turn of the phone ends a hold. */
export function modeAfterWait(
  mode: HeadingMode,
  {
    sinceFixMs,
    turnedDeg,
    inVehicle,
  }: {
    sinceFixMs: number;
    /** Turn of the compass since the hold began. */
    turnedDeg: number;
    inVehicle: boolean;
  },
): HeadingMode {
  if (mode === "course" && sinceFixMs > STALE_MS) return "hold";
  return mode === "hold" && !inVehicle && Math.abs(turnedDeg) > HOLD_TURN_DEG ? "compass" : mode;
}
