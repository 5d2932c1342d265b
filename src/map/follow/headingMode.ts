import type { SharedUserLocation } from "@/store/types";

/** What a heading that leads the way is taken from; "hold" keeps the last way of travel. */
export type HeadingMode = "compass" | "course" | "route" | "hold";

/** 5 mph: slower than that, a phone is turned in the hand more often than its owner turns. */
const COURSE_FROM_MPS = 2.2352;
/** Down to a slow walk a course goes on; without a compass it also begins there, as the best there is. */
const COURSE_UNTIL_MPS = 0.5;
const WORST_COURSE_ACCURACY_DEG = 35;
const STALE_MS = 3000;
const HOLD_TURN_DEG = 45;

type Motion = Pick<SharedUserLocation, "speed" | "course" | "courseAccuracy">;

/** While the user is on a line its bearing holds, whatever course the device reports. */
export function modeAfterFix(mode: HeadingMode, fix: Motion, hasCompass = true): HeadingMode {
  if (mode === "route") return mode;
  const sure = fix.course != null && (fix.courseAccuracy ?? 0) <= WORST_COURSE_ACCURACY_DEG;
  const enough = mode === "course" || !hasCompass ? COURSE_UNTIL_MPS : COURSE_FROM_MPS;
  if (sure && (fix.speed ?? 0) >= enough) return "course";
  return mode === "course" ? "hold" : mode;
}

/** For a recording: what in a position changed the mode. */
export function whyAfterFix(mode: HeadingMode, fix: Motion): string {
  const speed = `${(fix.speed ?? 0).toFixed(1)}m/s`;
  if (mode === "course") return speed;
  if (fix.course == null) return "no course";
  const accuracy = fix.courseAccuracy ?? 0;
  return accuracy > WORST_COURSE_ACCURACY_DEG ? `crsAcc ${Math.round(accuracy)}` : `slow ${speed}`;
}

export function modeAfterRoute(mode: HeadingMode, bearing: number | null): HeadingMode {
  if (bearing !== null) return "route";
  return mode === "route" ? "hold" : mode;
}

/** As time passes: a course grows stale, and who turns on the spot wants to see it. */
export function modeAfterWait(
  mode: HeadingMode,
  {
    sinceFixMs,
    turnedDeg,
    inVehicle,
  }: Record<"sinceFixMs" | "turnedDeg", number> & {
    /** Since the hold began. */
    inVehicle: boolean;
  },
): HeadingMode {
  if (mode === "course" && sinceFixMs > STALE_MS) return "hold";
  return mode === "hold" && !inVehicle && Math.abs(turnedDeg) > HOLD_TURN_DEG ? "compass" : mode;
}
