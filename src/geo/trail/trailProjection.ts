import type { LatLng } from "@/geo/types";
import { type PathIndex, pointAtDistance } from "./trailPath";

/** A position relative to a trail. */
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

/** Default exit distance of `nextFollowingState`, as a multiple of the capture distance. */
export const FOLLOW_EXIT_MULTIPLIER = 2;

export type TrailEnd = "start" | "end";

/** The distance to the trail plus the rest of the trail. */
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

/** The point `lookaheadM` further along the trail, or its end. */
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

/** With hysteresis: between the capture and the exit distance the state stays as it was. */
export function nextFollowingState(
  following: boolean,
  crossTrackM: number,
  captureM: number,
  exitM = captureM * FOLLOW_EXIT_MULTIPLIER,
): boolean {
  if (crossTrackM <= captureM) return true;
  return crossTrackM > exitM ? false : following;
}
