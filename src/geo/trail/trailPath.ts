import { distanceBetween, longitudeStep, wrapLongitude } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";

/** Distances along a list of points. */
export interface PathIndex {
  /** Distance of each point from the first one, in metres. */
  cumulative: number[];
  totalM: number;
}

type PathPoint = LatLng & { resumed?: true };

/** Distance walked between neighbouring points: 0 if the recording was interrupted between them. */
export function walkedHopM(a: PathPoint, b: PathPoint): number {
  return b.resumed ? 0 : distanceBetween(a, b);
}

/** By default including interruptions of the recording, which somebody who follows the trail has to walk. */
export function buildPathIndex(
  points: readonly PathPoint[],
  hopM: (a: PathPoint, b: PathPoint) => number = distanceBetween,
): PathIndex {
  let totalM = 0;
  const cumulative = points.map((point, i) => {
    if (i > 0) totalM += hopM(points[i - 1]!, point);
    return totalM;
  });
  return { cumulative, totalM };
}

const lengths = new WeakMap<readonly PathPoint[], number>();

/**
 * The distance walked, without interruptions of the recording. Cached by the points array, which is
 * never mutated.
 */
export function trailLengthM(points: readonly PathPoint[]): number {
  const known = lengths.get(points);
  if (known !== undefined) return known;
  let lengthM = 0;
  for (let i = 1; i < points.length; i++) lengthM += walkedHopM(points[i - 1]!, points[i]!);
  lengths.set(points, lengthM);
  return lengthM;
}

/** Binary search for the segment at a distance along the trail. */
export function segmentAt({ cumulative }: PathIndex, distanceM: number): number {
  let low = 0;
  let high = cumulative.length - 1;
  while (low < high - 1) {
    const middle = (low + high) >> 1;
    if (cumulative[middle]! <= distanceM) low = middle;
    else high = middle;
  }
  return low;
}

/** The point at a distance along the trail. At the ends it is a copy with all fields. */
export function pointAtDistance(
  points: readonly LatLng[],
  pathIndex: PathIndex,
  distanceM: number,
): LatLng | null {
  const { cumulative, totalM } = pathIndex;
  const last = points.length - 1;
  if (last < 0 || Number.isNaN(distanceM)) return null;
  if (last === 0 || distanceM <= 0) return { ...points[0]! };
  if (distanceM >= totalM) return { ...points[last]! };
  const index = segmentAt(pathIndex, distanceM);
  const startM = cumulative[index]!;
  const segmentM = cumulative[index + 1]! - startM;
  const fraction = segmentM > 0 ? (distanceM - startM) / segmentM : 0;
  return lerpPoint(points[index]!, points[index + 1]!, fraction);
}

/** Linear in degrees, which is accurate enough for short distances. */
export function lerpPoint(a: LatLng, b: LatLng, fraction: number): LatLng {
  const longitude = a.longitude + fraction * longitudeStep(a.longitude, b.longitude);
  return {
    latitude: a.latitude + fraction * (b.latitude - a.latitude),
    longitude: Math.abs(longitude) > 180 ? wrapLongitude(longitude) : longitude,
  };
}
