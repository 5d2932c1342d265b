import { type PathIndex, pointAtDistance } from "@/geo/trail/trailPath";
import type { TrailEnd } from "@/geo/trail/trailProjection";
import type { LatLng } from "@/geo/types";
import { onShownLocation, shownLocation } from "@/location/shownLocation";
import { FOLLOW_TICK_MS, onFollowTick } from "./clock";
import { metres } from "./localFrame";
import { MotionModel, type RouteTrack } from "./MotionModel";
import {
  nextRouteSnap,
  ROUTE_SNAP_IDLE,
  type RouteSnapResult,
  type VehicleMode,
} from "./routeSnap";

/** Where the map shows the user. Where a field is null, the raw position applies. */
export interface DisplayedUser {
  point: LatLng | null;
  /** Bearing of the route that the user is snapped to. */
  bearing: number | null;
  /** Centre of the follow camera at the next tick. */
  camera: LatLng | null;
}

export const RAW_POSITION: DisplayedUser = { point: null, bearing: null, camera: null };

/** Smaller movements aren't drawn. */
const MIN_MOVE_M = 0.05;

function hasMoved(a: LatLng | null, b: LatLng | null): boolean {
  return a && b ? Math.hypot(...metres(a, b)) >= MIN_MOVE_M : a !== b;
}

interface Options {
  /** The route that a vehicle is snapped to. */
  route: {
    points: readonly LatLng[];
    pathIndex: PathIndex;
    dest: TrailEnd;
    mode: VehicleMode;
  } | null;
  /** Whether the motion model moves the user between fixes. */
  smooth: boolean;
}

/** Reports each change of the displayed user, until the returned function is called. */
export function followUser(
  { route, smooth }: Options,
  onChange: (user: DisplayedUser) => void,
): () => void {
  const model = smooth ? new MotionModel() : null;
  let snap: RouteSnapResult = {
    state: ROUTE_SNAP_IDLE,
    point: null,
    bearing: null,
    alongM: null,
  };
  let published = RAW_POSITION;

  function onFix() {
    const fix = shownLocation();
    if (!fix) return;
    if (route) {
      const { points, pathIndex, dest, mode } = route;
      snap = nextRouteSnap(points, pathIndex, dest, fix, snap.state, mode);
    }
    const { speed, course = null, courseAccuracy = null } = fix;
    const { latitude, longitude } = snap.point ?? fix;
    const at = performance.now();
    model?.onFix({ latitude, longitude, at, speed, course, courseAccuracy }, routeTrack());
    tick();
  }

  function routeTrack(): RouteTrack | null {
    if (!route || snap.alongM === null) return null;
    const { points, pathIndex, dest } = route;
    return {
      alongM: snap.alongM,
      dir: dest === "end" ? 1 : -1,
      pointAt: (distanceM) => pointAtDistance(points, pathIndex, distanceM),
    };
  }

  function tick() {
    const now = performance.now();
    const next: DisplayedUser = {
      point: model ? model.peek(now) : snap.point,
      bearing: snap.bearing,
      camera: model?.sample(now + FOLLOW_TICK_MS) ?? null,
    };
    const isSame =
      next.bearing === published.bearing &&
      !hasMoved(next.point, published.point) &&
      !hasMoved(next.camera, published.camera);
    if (isSame) return;
    published = next;
    onChange(next);
  }

  onFix();
  const stopFixes = onShownLocation(onFix);
  const stopClock = onFollowTick(tick);
  return () => {
    stopFixes();
    stopClock();
    // The last position is outdated when following starts again.
    onChange(RAW_POSITION);
  };
}
