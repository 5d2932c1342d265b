import { angularDiff } from "@/geo/bearings";
import { getBearing } from "@/geo/geodesy";
import { projectOntoTrail, type TrailMatch } from "@/geo/trail/trailMatching";
import { type PathIndex, pointAtDistance } from "@/geo/trail/trailPath";
import type { TrailEnd } from "@/geo/trail/trailProjection";
import type { LatLng, TravelMode } from "@/geo/types";
import type { SharedUserLocation } from "@/store/types";

/** Only vehicles snap to a route: people on foot may leave it anywhere. */
export type VehicleMode = Exclude<TravelMode, "walking">;

type Fix = LatLng & Pick<SharedUserLocation, "accuracy" | "speed" | "course" | "courseAccuracy">;

/** Carried from one fix to the next. */
export interface RouteSnapState {
  snapped: boolean;
  match: TrailMatch | null;
}

export interface RouteSnapResult {
  state: RouteSnapState;
  /** The point on the route; null unless snapped, like the two below. */
  point: LatLng | null;
  /** Bearing of the route at the point. */
  bearing: number | null;
  /** Distance from the first point of the route. */
  alongM: number | null;
}

export const ROUTE_SNAP_IDLE: RouteSnapState = { snapped: false, match: null };

/** Largest distances from the route: to snap to it, and to stay snapped. */
const SNAP_THRESHOLDS: Record<VehicleMode, { enterM: number; exitM: number }> = {
  driving: { enterM: 20, exitM: 35 },
  cycling: { enterM: 12, exitM: 22 },
};

/** The bearing of a route is that from a point behind to a point ahead. */
const BEHIND_M = 5;
const AHEAD_M = 20;

/** A GPS course in another direction prevents snapping if it is fast and accurate enough. */
const VETO_MIN_SPEED_MPS = 4;
const VETO_MAX_COURSE_ACCURACY_DEG = 20;
const VETO_MIN_ANGLE_DEG = 60;

/** Bearing of the route towards its destination; null where it has no direction. */
export function routeBearingAt(
  points: readonly LatLng[],
  pathIndex: PathIndex,
  alongM: number,
  dest: TrailEnd,
): number | null {
  const sign = dest === "end" ? 1 : -1;
  const a = pointAtDistance(points, pathIndex, alongM - sign * BEHIND_M);
  const b = pointAtDistance(points, pathIndex, alongM + sign * AHEAD_M);
  if (!a || !b || (a.latitude === b.latitude && a.longitude === b.longitude)) return null;
  return getBearing(a.latitude, a.longitude, b.latitude, b.longitude);
}

/** Snaps a fix to the route that a vehicle follows. */
export function nextRouteSnap(
  points: readonly LatLng[],
  pathIndex: PathIndex,
  dest: TrailEnd,
  fix: Fix,
  { snapped: wasSnapped, match: previous }: RouteSnapState,
  mode: VehicleMode,
): RouteSnapResult {
  const notSnapped = { point: null, bearing: null, alongM: null };
  const match = projectOntoTrail(points, pathIndex, fix, {
    destination: dest,
    accuracyM: fix.accuracy,
    previous,
  });
  if (!match) return { state: ROUTE_SNAP_IDLE, ...notSnapped };
  const { point, alongM, crossTrackM } = match;
  const { enterM, exitM } = SNAP_THRESHOLDS[mode];
  const bearing = routeBearingAt(points, pathIndex, alongM, dest);
  const snapped = crossTrackM <= (wasSnapped ? exitM : enterM) && !isVetoed(fix, bearing);
  return { state: { snapped, match }, ...(snapped ? { point, bearing, alongM } : notSnapped) };
}

function isVetoed({ speed, course, courseAccuracy }: Fix, bearing: number | null): boolean {
  return (
    bearing !== null &&
    course != null &&
    (speed ?? 0) >= VETO_MIN_SPEED_MPS &&
    (courseAccuracy ?? 0) <= VETO_MAX_COURSE_ACCURACY_DEG &&
    angularDiff(bearing, course) > VETO_MIN_ANGLE_DEG
  );
}
