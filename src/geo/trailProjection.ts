import { distanceBetween, EARTH_RADIUS_M, RAD_PER_DEG } from "./geodesy";
import { lerpPoint, longitudeStep, type PathIndex, pointAtDistance } from "./trailPath";
import type { LatLng } from "./types";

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

export interface ProjectionOptions {
  /** The segment of the last match: the search begins around it. */
  hintIndex?: number | undefined;
  /** Segments searched on each side of the hint. */
  window?: number;
  /** A match near the hint is taken without a full search when it lies within this distance. */
  hintTrustM?: number;
}

/** How far off the trail a follower may stray, as a multiple of the capture distance. */
export const FOLLOW_EXIT_MULTIPLIER = 2;

const HINT_WINDOW_SEGMENTS = 64;
const HINT_TRUST_M = 100;
const M_PER_DEG = EARTH_RADIUS_M * RAD_PER_DEG;

interface Match {
  index: number;
  t: number;
  /** Squared metres in a flat frame around the position: for comparing only. */
  rank: number;
}

/** Runs on every fix while a trail is followed: with a hint it looks at few segments. */
export function projectOntoTrail(
  points: readonly LatLng[],
  { cumulative }: PathIndex,
  position: LatLng,
  { hintIndex, window = HINT_WINDOW_SEGMENTS, hintTrustM = HINT_TRUST_M }: ProjectionOptions = {},
): TrailProjection | null {
  const first = points[0];
  if (!first) return null;
  if (points.length === 1) {
    const crossTrackM = distanceBetween(position, first);
    return { index: 0, t: 0, point: { ...first }, crossTrackM, alongM: 0 };
  }
  const lastSegment = points.length - 2;
  let match: Match | null = null;
  if (hintIndex !== undefined && Number.isFinite(hintIndex)) {
    const hint = Math.floor(hintIndex);
    const from = Math.max(0, hint - window);
    match = nearestSegment(points, position, from, Math.min(lastSegment, hint + window));
  }
  if (!match || match.rank > hintTrustM ** 2) {
    const anywhere = nearestSegment(points, position, 0, lastSegment);
    if (!match || (anywhere && anywhere.rank < match.rank)) match = anywhere;
  }
  if (!match) return null;
  const { index, t } = match;
  const point = lerpPoint(points[index]!, points[index + 1]!, t);
  const startM = cumulative[index]!;
  return {
    index,
    t,
    point,
    crossTrackM: distanceBetween(position, point),
    alongM: startM + t * (cumulative[index + 1]! - startM),
  };
}

/** On equal distances the lowest segment wins. Nothing for an empty range or an unreadable position. */
function nearestSegment(
  points: readonly LatLng[],
  { latitude, longitude }: LatLng,
  from: number,
  to: number,
): Match | null {
  const mPerDegLng = M_PER_DEG * Math.cos(latitude * RAD_PER_DEG);
  let index = -1;
  let bestT = 0;
  let rank = Infinity;
  for (let i = from; i <= to; i++) {
    const a = points[i]!;
    const b = points[i + 1]!;
    const ax = longitudeStep(longitude, a.longitude) * mPerDegLng;
    const ay = (a.latitude - latitude) * M_PER_DEG;
    const dx = longitudeStep(a.longitude, b.longitude) * mPerDegLng;
    const dy = (b.latitude - a.latitude) * M_PER_DEG;
    const lengthSquared = dx * dx + dy * dy;
    const t =
      lengthSquared > 0 ? Math.min(1, Math.max(0, -(ax * dx + ay * dy) / lengthSquared)) : 0;
    const x = ax + t * dx;
    const y = ay + t * dy;
    const distanceSquared = x * x + y * y;
    if (distanceSquared < rank) {
      index = i;
      bestT = t;
      rank = distanceSquared;
    }
  }
  return index < 0 ? null : { index, t: bestT, rank };
}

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
  { alongM }: TrailProjection,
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
