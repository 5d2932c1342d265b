import { RAD_PER_DEG } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { type Metres, metresBetween, movedBy } from "./localFrame";

export interface MotionFix extends LatLng {
  /** When it came, in ms. */
  at: number;
  /** m/s */
  speed: number | null;
  course: number | null;
  courseAccuracy: number | null;
}

/** The line on which the user travels. */
export interface RouteTrack {
  /** Of the fix, from the line's first point. */
  alongM: number;
  /** Towards the line's last point, or its first. */
  dir: 1 | -1;
  pointAt: (alongM: number) => LatLng | null;
}

const LEAST_SPEED_MPS = 1.5;
const WORST_COURSE_ACCURACY_DEG = 35;
const DIRECTION_SPAN_M = 10;
/** A prediction further off than this was wrong: the map goes to the fix at once. */
const LARGEST_FADED_ERROR_M = 40;
const LONGEST_PREDICTION_MS = 1500;
const FADE_MS = 450;
const LEAST_FADE = 0.005;

/**
 * Where the user is between two fixes, which come about once a second: on along their line or
 * course, at their speed. The error of the last prediction fades out instead of showing as a jump.
 */
export class MotionModel {
  private anchor: MotionFix | null = null;
  private route: RouteTrack | null = null;
  private dir: Metres | null = null;
  private speedMps = 0;
  /** From the fix to where the prediction before it stood at its time. */
  private offset: Metres = [0, 0];
  private last: LatLng | null = null;
  private lastAt = 0;

  onFix(fix: MotionFix, route: RouteTrack | null): void {
    const predicted = this.position(fix.at);
    const { speed, course, courseAccuracy } = fix;
    const trusted = course !== null && (courseAccuracy ?? 0) <= WORST_COURSE_ACCURACY_DEG;

    this.anchor = fix;
    this.route = route;
    this.dir = null;
    if (speed !== null && speed >= LEAST_SPEED_MPS) {
      if (route) this.dir = routeDirection(route);
      else if (trusted) this.dir = [Math.sin(course * RAD_PER_DEG), Math.cos(course * RAD_PER_DEG)];
    }
    this.speedMps = this.dir && speed !== null ? speed : 0;

    const error = predicted && metresBetween(fix, predicted);
    this.offset = error && Math.hypot(...error) <= LARGEST_FADED_ERROR_M ? error : [0, 0];
    if (this.offset[0] === 0 && this.offset[1] === 0) this.last = null;
  }

  position(t: number): LatLng | null {
    const { anchor, route, dir, speedMps } = this;
    if (!anchor) return null;
    const elapsedMs = Math.max(0, t - anchor.at);
    const goneM = (speedMps * Math.min(elapsedMs, LONGEST_PREDICTION_MS)) / 1000;
    let base: LatLng = { latitude: anchor.latitude, longitude: anchor.longitude };
    if (goneM > 0 && route) base = route.pointAt(route.alongM + route.dir * goneM) ?? base;
    else if (goneM > 0 && dir) base = movedBy(base, [dir[0] * goneM, dir[1] * goneM]);
    const fade = Math.exp(-elapsedMs / FADE_MS);
    if (fade < LEAST_FADE) return base;
    return movedBy(base, [this.offset[0] * fade, this.offset[1] * fade]);
  }

  /** Where the camera looks: sideways at most when a new fix lies behind it, never back. */
  sample(t: number): LatLng | null {
    const { last, dir } = this;
    let next = this.position(t);
    if (!next) return null;
    if (last && dir && t > this.lastAt) {
      const move = metresBetween(last, next);
      const ahead = move[0] * dir[0] + move[1] * dir[1];
      if (ahead < 0) next = movedBy(last, [move[0] - ahead * dir[0], move[1] - ahead * dir[1]]);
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
  const [east, north] = metresBetween(here, ahead);
  const lengthM = Math.hypot(east, north);
  return lengthM > 0.01 ? [east / lengthM, north / lengthM] : null;
}
