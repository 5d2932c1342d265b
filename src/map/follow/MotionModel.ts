import { RAD_PER_DEG } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { type Metres, metres, offsetBy } from "./localFrame";

export interface MotionFix extends LatLng {
  /** Time when the fix was received, in ms. */
  at: number;
  /** m/s */
  speed: number | null;
  course: number | null;
  courseAccuracy: number | null;
}

/** The route that the user is snapped to. */
export interface RouteTrack {
  /** Distance of the fix from the first point of the route. */
  alongM: number;
  /** 1 towards the last point, -1 towards the first. */
  dir: 1 | -1;
  pointAt: (alongM: number) => LatLng | null;
}

/** Slower users aren't moved between fixes. */
const MIN_SPEED_MPS = 1.5;
const MAX_COURSE_ACCURACY_DEG = 35;
/** Length of the route over which the direction of travel is measured. */
const DIRECTION_SPAN_M = 10;
/** After a larger error the map jumps to the new fix instead of fading the error out. */
const MAX_FADED_ERROR_M = 40;
const MAX_PREDICTION_MS = 1500;
/** Time constant of the fade. */
const FADE_MS = 450;
const MIN_FADE = 0.005;

/**
 * Predicts the user's position between two fixes, which come about once a second, from their speed
 * and their route or course. The error of the last prediction fades out instead of causing a jump.
 */
export class MotionModel {
  private anchor: MotionFix | null = null;
  private route: RouteTrack | null = null;
  private dir: Metres | null = null;
  private speedMps = 0;
  /** From the fix to the earlier prediction for its time. */
  private offset: Metres = [0, 0];
  /** The last result of `sample`. */
  private last: LatLng | null = null;
  private lastAt = 0;

  onFix(fix: MotionFix, route: RouteTrack | null): void {
    const predicted = this.peek(fix.at);
    const { speed, course, courseAccuracy } = fix;
    const isCourseTrusted = course !== null && (courseAccuracy ?? 0) <= MAX_COURSE_ACCURACY_DEG;

    this.anchor = fix;
    this.route = route;
    this.dir = null;
    if (speed !== null && speed >= MIN_SPEED_MPS) {
      if (route) this.dir = routeDirection(route);
      else if (isCourseTrusted)
        this.dir = [Math.sin(course * RAD_PER_DEG), Math.cos(course * RAD_PER_DEG)];
    }
    this.speedMps = this.dir && speed !== null ? speed : 0;

    const error = predicted && metres(fix, predicted);
    this.offset = error && Math.hypot(...error) <= MAX_FADED_ERROR_M ? error : [0, 0];
    if (this.offset[0] === 0 && this.offset[1] === 0) this.last = null;
  }

  /** The predicted position at a time. */
  peek(t: number): LatLng | null {
    const { anchor, route, dir, speedMps } = this;
    if (!anchor) return null;
    const elapsedMs = Math.max(0, t - anchor.at);
    const travelledM = (speedMps * Math.min(elapsedMs, MAX_PREDICTION_MS)) / 1000;
    let base: LatLng = { latitude: anchor.latitude, longitude: anchor.longitude };
    if (travelledM > 0 && route)
      base = route.pointAt(route.alongM + route.dir * travelledM) ?? base;
    else if (travelledM > 0 && dir)
      base = offsetBy(base, [dir[0] * travelledM, dir[1] * travelledM]);
    const fade = Math.exp(-elapsedMs / FADE_MS);
    if (fade < MIN_FADE) return base;
    return offsetBy(base, [this.offset[0] * fade, this.offset[1] * fade]);
  }

  /** Like `peek`, for the camera: successive results never move back against the direction of travel. */
  sample(t: number): LatLng | null {
    const { last, dir } = this;
    let next = this.peek(t);
    if (!next) return null;
    if (last && dir && t > this.lastAt) {
      const move = metres(last, next);
      const ahead = move[0] * dir[0] + move[1] * dir[1];
      if (ahead < 0) next = offsetBy(last, [move[0] - ahead * dir[0], move[1] - ahead * dir[1]]);
    }
    this.last = next;
    this.lastAt = t;
    return next;
  }
}

function routeDirection({ alongM, dir, pointAt }: RouteTrack): Metres | null {
  const here = pointAt(alongM);
  const ahead = pointAt(alongM + dir * DIRECTION_SPAN_M);
  if (!here || !ahead) return null;
  const [east, north] = metres(here, ahead);
  const lengthM = Math.hypot(east, north);
  return lengthM > 0.01 ? [east / lengthM, north / lengthM] : null;
}
