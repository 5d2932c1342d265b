import { projectOntoTrail, type TrailMatch } from "@/geo/trail/trailMatching";
import { pointAtDistance } from "@/geo/trail/trailPath";
import type { LatLng } from "@/geo/types";
import { onShownLocation, shownLocation } from "@/location/shownLocation";
import { FOLLOW_TICK_MS, onFollowTick } from "./clock";
import { metresBetween } from "./localFrame";
import { MotionModel } from "./MotionModel";
import { type FollowedLine, type RouteSnap, snapToRoute, type VehicleMode } from "./routeSnap";

/** Where a map shows the user; with every part null, at their position as it is. */
export interface DisplayedUser {
  point: LatLng | null;
  /** Of the line on which they are shown. */
  bearing: number | null;
  /** The centre for a camera that gets there with the next tick. */
  camera: LatLng | null;
}

export const AS_REPORTED: DisplayedUser = { point: null, bearing: null, camera: null };

const LEAST_MOVE_M = 0.05;

function hasMoved(a: LatLng | null, b: LatLng | null): boolean {
  return a && b ? Math.hypot(...metresBetween(a, b)) >= LEAST_MOVE_M : a !== b;
}

interface Options {
  /** The line onto which a vehicle is drawn. */
  snapTo: { line: FollowedLine; mode: VehicleMode } | null;
  /** Moves them on between the fixes. */
  smooth: boolean;
}

/** Follows the user's position until it is stopped. Positions wait for the next tick. */
export function followUser(
  { snapTo, smooth }: Options,
  show: (user: DisplayedUser) => void,
): () => void {
  const model = smooth ? new MotionModel() : null;
  let snap: RouteSnap | null = null;
  let match: TrailMatch | null = null;
  let shown = AS_REPORTED;

  function onFix() {
    const fix = shownLocation();
    if (!fix) return;
    if (snapTo) {
      const { line, mode } = snapTo;
      match = projectOntoTrail(line.points, line.pathIndex, fix, {
        destination: line.dest,
        accuracyM: fix.accuracy,
        previous: match,
      });
      snap = snapToRoute(line, match, fix, snap !== null, mode);
    }
    const { speed, course = null, courseAccuracy = null } = fix;
    const at = performance.now();
    const { latitude, longitude } = snap?.point ?? fix;
    model?.onFix({ latitude, longitude, at, speed, course, courseAccuracy }, snap && track(snap));
  }

  function track({ alongM }: RouteSnap) {
    const { points, pathIndex, dest } = snapTo!.line;
    const pointAt = (distanceM: number) => pointAtDistance(points, pathIndex, distanceM);
    return { alongM, dir: dest === "end" ? 1 : -1, pointAt } as const;
  }

  function tick() {
    const now = performance.now();
    const next: DisplayedUser = {
      point: model ? model.position(now) : (snap?.point ?? null),
      bearing: snap?.bearing ?? null,
      camera: model?.sample(now + FOLLOW_TICK_MS) ?? null,
    };
    const isSame =
      next.bearing === shown.bearing &&
      !hasMoved(next.point, shown.point) &&
      !hasMoved(next.camera, shown.camera);
    if (isSame) return;
    shown = next;
    show(next);
  }

  onFix();
  tick();
  const stopFixes = onShownLocation(onFix);
  const stopClock = onFollowTick(tick);
  return () => {
    stopFixes();
    stopClock();
    // Whoever is followed again later has moved on.
    show(AS_REPORTED);
  };
}
