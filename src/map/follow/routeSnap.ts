import { signedAngularDelta } from "@/geo/bearings";
import { getBearing } from "@/geo/geodesy";
import { type PathIndex, pointAtDistance } from "@/geo/trail/trailPath";
import type { TrailEnd, TrailProjection } from "@/geo/trail/trailProjection";
import type { LatLng, TravelMode } from "@/geo/types";
import type { SharedUserLocation } from "@/store/types";

/** On foot people leave the line where they like: only wheels are drawn onto it. */
export type VehicleMode = Exclude<TravelMode, "walking">;

/** The line that is followed, and the end it is followed to. */
export interface FollowedLine {
  points: readonly LatLng[];
  pathIndex: PathIndex;
  dest: TrailEnd;
}

export interface RouteSnap {
  point: LatLng;
  alongM: number;
  /** Where the line leads; null where it has no direction. */
  bearing: number | null;
}

/** Who is on the line leaves it later than others come onto it. */
const SNAP_M: Record<VehicleMode, { enter: number; exit: number }> = {
  driving: { enter: 20, exit: 35 },
  cycling: { enter: 12, exit: 22 },
};

const BEHIND_M = 5;
const AHEAD_M = 20;

/** Slower, or less sure of it, a device's course says nothing against the line. */
const TELLING_SPEED_MPS = 4;
const TELLING_COURSE_ACCURACY_DEG = 20;
const CONTRADICTION_DEG = 60;

export function routeBearingAt(
  { points, pathIndex, dest }: FollowedLine,
  alongM: number,
): number | null {
  const sign = dest === "end" ? 1 : -1;
  const a = pointAtDistance(points, pathIndex, alongM - sign * BEHIND_M);
  const b = pointAtDistance(points, pathIndex, alongM + sign * AHEAD_M);
  if (!a || !b || (a.latitude === b.latitude && a.longitude === b.longitude)) return null;
  return getBearing(a.latitude, a.longitude, b.latitude, b.longitude);
}

/** The place on the line where a vehicle is shown; null for one that isn't on it. */
export function snapToRoute(
  line: FollowedLine,
  projection: TrailProjection | null,
  fix: Pick<SharedUserLocation, "speed" | "course" | "courseAccuracy">,
  wasSnapped: boolean,
  mode: VehicleMode,
): RouteSnap | null {
  if (!projection || line.points.length < 2) return null;
  const { enter, exit } = SNAP_M[mode];
  if (projection.crossTrackM > (wasSnapped ? exit : enter)) return null;
  const { point, alongM } = projection;
  const bearing = routeBearingAt(line, alongM);
  return bearing !== null && contradicts(fix, bearing) ? null : { point, alongM, bearing };
}

function contradicts(
  { speed, course, courseAccuracy }: Parameters<typeof snapToRoute>[2],
  bearing: number,
): boolean {
  return (
    course != null &&
    (speed ?? 0) >= TELLING_SPEED_MPS &&
    (courseAccuracy ?? 0) <= TELLING_COURSE_ACCURACY_DEG &&
    Math.abs(signedAngularDelta(bearing, course)) > CONTRADICTION_DEG
  );
}
