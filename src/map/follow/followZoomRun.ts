import { type FollowZoomState, stepFollowZoom } from "@/geo/followZoom";

/** State of the follow zoom at a time. */
export interface FollowZoom extends FollowZoomState {
  atMs: number;
  /** Whether the zoom is moving to another target. */
  running: boolean;
}

/** Smaller changes of the target leave the zoom as it is. */
const DEAD_BAND = 0.1;
/** The target counts as reached within this zoom and speed. */
const SETTLED = 0.005;

export function restingZoom(zoom: number, atMs: number): FollowZoom {
  return { zoom, velocity: 0, atMs, running: false };
}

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
