import { EARTH_RADIUS_M, RAD_PER_DEG } from "@/geo/geodesy";
import { longitudeStep, type PathIndex, segmentAt } from "./trailPath";
import type { LatLng } from "@/geo/types";

/** A place on a trail. */
export interface TrailSpot {
  /** The segment from point `index` to the next one. */
  index: number;
  /** 0 to 1 along that segment. */
  t: number;
  /** From the start of the trail. */
  alongM: number;
  /** From the position that it was looked up for. */
  distanceM: number;
}

const M_PER_DEG = EARTH_RADIUS_M * RAD_PER_DEG;
/** The trail comes near twice where it gets this much farther away in between. */
const RIDGE_M = 5;
/** A flat frame around the position holds well enough this far. */
const FLAT_M = 5000;
const FLAT_SHARE = 0.95;

/** Measures segments in a flat frame around the position. */
function segmentMeter(
  points: readonly LatLng[],
  { cumulative }: PathIndex,
  { latitude, longitude }: LatLng,
) {
  const mPerDegLng = M_PER_DEG * Math.cos(latitude * RAD_PER_DEG);
  /** The nearest place of a segment between two distances along the trail. */
  return (index: number, fromM = 0, toM = Infinity): TrailSpot => {
    const a = points[index]!;
    const b = points[index + 1]!;
    const ax = longitudeStep(longitude, a.longitude) * mPerDegLng;
    const ay = (a.latitude - latitude) * M_PER_DEG;
    const dx = longitudeStep(a.longitude, b.longitude) * mPerDegLng;
    const dy = (b.latitude - a.latitude) * M_PER_DEG;
    const startM = cumulative[index]!;
    const lengthM = cumulative[index + 1]! - startM;
    const lengthSquared = dx * dx + dy * dy;
    const nearest = lengthSquared > 0 ? -(ax * dx + ay * dy) / lengthSquared : 0;
    const least = lengthM > 0 ? Math.max(0, (fromM - startM) / lengthM) : 0;
    const most = lengthM > 0 ? Math.min(1, (toM - startM) / lengthM) : 0;
    const t = Math.max(least, Math.min(most, nearest));
    const distanceM = Math.hypot(ax + t * dx, ay + t * dy);
    return { index, t, alongM: startM + t * lengthM, distanceM };
  };
}

/**
 * The nearest place of each stretch that comes about as near as any, in the trail's order. Runs on
 * every fix: what is too far along the trail to be near is stepped over, the more so where some place
 * on it is known to be as near as `knownM`.
 */
export function passesNear(
  points: readonly LatLng[],
  pathIndex: PathIndex,
  position: LatLng,
  slackM: number,
  knownM = Infinity,
): TrailSpot[] {
  const { cumulative } = pathIndex;
  const measure = segmentMeter(points, pathIndex, position);
  const passes: TrailSpot[] = [];
  let leastM = knownM;
  let pass: TrailSpot | null = null;
  let ridgeM = Infinity;

  function take(spot: TrailSpot) {
    leastM = Math.min(leastM, spot.distanceM);
    if (!pass) {
      ridgeM = Math.max(ridgeM, spot.distanceM);
      if (spot.distanceM < ridgeM - RIDGE_M) pass = spot;
    } else if (spot.distanceM < pass.distanceM) pass = spot;
    else if (spot.distanceM > pass.distanceM + RIDGE_M) leave(spot.distanceM);
  }

  function leave(atM: number) {
    if (pass) passes.push(pass);
    pass = null;
    ridgeM = atM;
  }

  let index = 0;
  while (index < points.length - 1) {
    take(measure(index));
    const end = measure(index, cumulative[index + 1]);
    take(end);
    index++;
    const farM = Math.min(end.distanceM, FLAT_M) * FLAT_SHARE - leastM - slackM;
    if (farM <= 0) continue;
    leave(Infinity);
    index = Math.max(index, segmentAt(pathIndex, cumulative[index]! + farM));
  }
  leave(Infinity);
  return passes.filter(({ distanceM }) => distanceM <= leastM + slackM);
}

/** The nearest place between two distances along the trail. */
export function nearestBetween(
  points: readonly LatLng[],
  pathIndex: PathIndex,
  position: LatLng,
  fromM: number,
  toM: number,
): TrailSpot {
  const measure = segmentMeter(points, pathIndex, position);
  const first = segmentAt(pathIndex, fromM);
  let nearest = measure(first, fromM, toM);
  for (let i = first + 1; i < points.length - 1 && pathIndex.cumulative[i]! <= toM; i++) {
    const spot = measure(i, fromM, toM);
    if (spot.distanceM < nearest.distanceM) nearest = spot;
  }
  return nearest;
}
