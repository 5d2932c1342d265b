import { type PathIndex, pointAtDistance } from "./trailPath";
import type { LatLng } from "@/geo/types";

/** Where a position stands relative to a trail. */
export interface TrailProjection {
  /** The segment from point `index` to the next one. */
  index: number;
  /** 0 to 1 along that segment. */
  t: number;
  /** The nearest point of the trail. */
  point: LatLng;
  /** From the position to `point`. */
  crossTrackM: number;
  /** From the start of the trail to `point`. */
  alongM: number;
}

/** How far off the trail a follower may stray, as a multiple of the capture distance. */
const FOLLOW_EXIT_MULTIPLIER = 2;

export type TrailEnd = "start" | "end";

/** Back to the trail, then along it. */
export function distanceToDestination(
  { totalM }: PathIndex,
  { crossTrackM, alongM }: TrailProjection,
  destination: TrailEnd,
): number {
  return crossTrackM + (destination === "end" ? totalM - alongM : alongM);
}

export function fartherEndpoint({ totalM }: PathIndex, { alongM }: TrailProjection): TrailEnd {
  return alongM >= totalM - alongM ? "start" : "end";
}

/** The point to aim at: a little further along the trail, at most its end. */
export function lookaheadTarget(
  points: readonly LatLng[],
  pathIndex: PathIndex,
  { alongM }: Pick<TrailProjection, "alongM">,
  destination: TrailEnd,
  lookaheadM: number,
): LatLng | null {
  const distanceM = destination === "end" ? alongM + lookaheadM : alongM - lookaheadM;
  return pointAtDistance(points, pathIndex, distanceM);
}

/** Between the capture and the exit distance the user stays what they were. */
export function nextFollowingState(
  following: boolean,
  crossTrackM: number,
  captureM: number,
  exitM = captureM * FOLLOW_EXIT_MULTIPLIER,
): boolean {
  if (crossTrackM <= captureM) return true;
  return crossTrackM > exitM ? false : following;
}
