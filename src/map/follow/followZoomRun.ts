import { type FollowZoomState, stepFollowZoom } from "@/geo/followZoom";

/** The zoom of a following camera as it was at a time. */
interface FollowZoom extends FollowZoomState {
  atMs: number;
  /** On its way to another zoom. */
  running: boolean;
}

/** Smaller changes of speed leave the map alone. */
const DEAD_BAND = 0.1;
const SETTLED = 0.005;

export function restingZoom(zoom: number, atMs: number): FollowZoom {
  return { zoom, velocity: 0, atMs, running: false };
}

/** The next state; at rest it differs from the one before in its time alone. */
export function nextFollowZoom(before: FollowZoom, target: number, atMs: number): FollowZoom {
  if (!before.running && Math.abs(target - before.zoom) <= DEAD_BAND) return { ...before, atMs };
  const { zoom, velocity } = stepFollowZoom(before, target, (atMs - before.atMs) / 1000);
  if (Math.abs(zoom - target) <= SETTLED && Math.abs(velocity) <= SETTLED) {
    return restingZoom(target, atMs);
  }
  return { zoom, velocity, atMs, running: true };
}

export function zoomAt({ zoom, velocity, atMs }: FollowZoom, t: number): number {
  return zoom + (velocity * (t - atMs)) / 1000;
}
