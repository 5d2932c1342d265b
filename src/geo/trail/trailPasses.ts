import { EARTH_RADIUS_M, longitudeStep, RAD_PER_DEG } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { type PathIndex, segmentAt } from "./trailPath";

/** A spot on a trail, found for a position. */
export interface TrailSpot {
  /** The segment from point `index` to the next one. */
  index: number;
  /** 0 to 1 along that segment. */
  t: number;
  /** From the start of the trail. */
  alongM: number;
  /** From the position. */
  distanceM: number;
}

const M_PER_DEG = EARTH_RADIUS_M * RAD_PER_DEG;
/** A pass ends where the trail is this much farther away than its nearest spot. */
const PASS_MARGIN_M = 5;
/** Beyond this distance the flat projection around the position is not trusted. */
const MAX_FLAT_M = 5000;
/** Safety margin for the error of the flat projection. */
const FLAT_SAFETY_FACTOR = 0.95;

/** Finds the spot of a segment nearest to the position, in a flat projection around the position. */
function segmentProjector(
  points: readonly LatLng[],
  { cumulative }: PathIndex,
  { latitude, longitude }: LatLng,
) {
  const mPerDegLng = M_PER_DEG * Math.cos(latitude * RAD_PER_DEG);
  /** `fromM` and `toM` limit the result to a stretch between two distances along the trail. */
  return function projectSegment(index: number, fromM = 0, toM = Infinity): TrailSpot {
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
    const least = lengthM > 0 ? Math.max(0, Math.min(1, (fromM - startM) / lengthM)) : 0;
    const most = lengthM > 0 ? Math.min(1, (toM - startM) / lengthM) : 0;
    const t = Math.max(least, Math.min(most, nearest));
    const distanceM = Math.hypot(ax + t * dx, ay + t * dy);
    return { index, t, alongM: startM + t * lengthM, distanceM };
  };
}

/**
 * The nearest spot of each pass of the trail by the position, in the trail's order: those up to
 * `marginM` farther away than the nearest one. Runs on every fix, so it skips stretches that are too
 * far along the trail to be near. `knownDistanceM`, the distance to any spot of the trail, lets it
 * skip more.
 */
export function passesNear(
  points: readonly LatLng[],
  pathIndex: PathIndex,
  position: LatLng,
  marginM: number,
  knownDistanceM = Infinity,
): TrailSpot[] {
  const { cumulative } = pathIndex;
  const projectSegment = segmentProjector(points, pathIndex, position);
  const passes: TrailSpot[] = [];
  let minDistanceM = knownDistanceM;
  /** The nearest spot of the current pass so far; null between two passes. */
  let pass: TrailSpot | null = null;
  /** Greatest distance since the last pass. The next one begins where the trail is `PASS_MARGIN_M` closer. */
  let farthestM = Infinity;

  function visit(spot: TrailSpot) {
    minDistanceM = Math.min(minDistanceM, spot.distanceM);
    if (!pass) {
      farthestM = Math.max(farthestM, spot.distanceM);
      if (spot.distanceM < farthestM - PASS_MARGIN_M) pass = spot;
    } else if (spot.distanceM < pass.distanceM) pass = spot;
    else if (spot.distanceM > pass.distanceM + PASS_MARGIN_M) endPass(spot.distanceM);
  }

  function endPass(atM: number) {
    if (pass) passes.push(pass);
    pass = null;
    farthestM = atM;
  }

  let index = 0;
  while (index < points.length - 1) {
    visit(projectSegment(index));
    const end = projectSegment(index, cumulative[index + 1]);
    visit(end);
    index++;
    // For this length, the trail is certainly too far away for another pass.
    const skipM = Math.min(end.distanceM, MAX_FLAT_M) * FLAT_SAFETY_FACTOR - minDistanceM - marginM;
    if (skipM <= 0) continue;
    endPass(Infinity);
    index = Math.max(index, segmentAt(pathIndex, cumulative[index]! + skipM));
  }
  endPass(Infinity);
  return passes.filter(({ distanceM }) => distanceM <= minDistanceM + marginM);
}

/** The nearest spot between two distances along the trail. */
export function nearestBetween(
  points: readonly LatLng[],
  pathIndex: PathIndex,
  position: LatLng,
  fromM: number,
  toM: number,
): TrailSpot {
  const projectSegment = segmentProjector(points, pathIndex, position);
  const first = segmentAt(pathIndex, fromM);
  let nearest = projectSegment(first, fromM, toM);
  for (let i = first + 1; i < points.length - 1 && pathIndex.cumulative[i]! <= toM; i++) {
    const spot = projectSegment(i, fromM, toM);
    if (spot.distanceM < nearest.distanceM) nearest = spot;
  }
  return nearest;
}
