import { longitudeStep, RAD_PER_DEG } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { runToEnd } from "@/lib/runInSlices";

const M_PER_DEGREE = 111_320;
const FIRST_TOLERANCE_M = 2;

/** Projects the path to metres on a plane; it may cross the 180° meridian. */
function project(points: readonly LatLng[]): { x: Float64Array; y: Float64Array } {
  const x = new Float64Array(points.length);
  const y = new Float64Array(points.length);
  const meanLatitude = points.reduce((sum, { latitude }) => sum + latitude, 0) / points.length;
  const mPerLongitude = M_PER_DEGREE * Math.cos(meanLatitude * RAD_PER_DEG);
  let longitude = points[0]?.longitude ?? 0;
  for (const [i, point] of points.entries()) {
    longitude += longitudeStep(points[i - 1]?.longitude ?? longitude, point.longitude);
    x[i] = longitude * mPerLongitude;
    y[i] = point.latitude * M_PER_DEGREE;
  }
  return { x, y };
}

/**
 * Largest tolerance at which the Ramer-Douglas-Peucker algorithm keeps each point, so that one pass
 * serves all tolerances. It is infinite for both ends and for the points in `fixed`.
 */
function* maxTolerances(
  points: readonly LatLng[],
  fixed: readonly number[],
): Generator<number, Float64Array> {
  const { x, y } = project(points);
  const last = points.length - 1;
  const toleranceM = new Float64Array(points.length);
  const ends = [...new Set([0, ...fixed, last])];
  for (const end of ends) toleranceM[end] = Infinity;
  const stack = ends.slice(1).map((end, i): [number, number] => [ends[i]!, end]);
  let done = 0;

  while (stack.length > 0) {
    const [from, to] = stack.pop()!;
    const [fromX, fromY] = [x[from]!, y[from]!];
    const [dx, dy] = [x[to]! - fromX, y[to]! - fromY];
    const length2 = dx * dx + dy * dy;
    let farthest = -1;
    let farthest2 = 0;
    for (let i = from + 1; i < to; i++) {
      const [px, py] = [x[i]! - fromX, y[i]! - fromY];
      const t = length2 > 0 ? Math.max(0, Math.min(1, (px * dx + py * dy) / length2)) : 0;
      const distance2 = (px - t * dx) ** 2 + (py - t * dy) ** 2;
      if (distance2 > farthest2) {
        farthest = i;
        farthest2 = distance2;
      }
    }
    // A point is dropped together with the ends of its segment at the latest.
    const limitM = Math.min(Math.sqrt(farthest2), toleranceM[from]!, toleranceM[to]!);
    if (farthest !== -1 && limitM > FIRST_TOLERANCE_M) {
      toleranceM[farthest] = limitM;
      stack.push([from, farthest], [farthest, to]);
    } else {
      done += to - from;
    }
    yield done / last;
  }
  return toleranceM;
}

/**
 * Indexes of the points that keep the shape of a path, at most `maxPoints` of them if `fixed` allows
 * it. The tolerance starts at 2 m and doubles until few enough are left. Yields its progress, 0 to 1.
 */
export function* simplifyInSteps(
  points: readonly LatLng[],
  maxPoints: number,
  fixed: readonly number[] = [],
): Generator<number, number[]> {
  const all = points.map((_, i) => i);
  if (points.length <= 2) return all;
  const maxToleranceM = yield* maxTolerances(points, fixed);
  for (let toleranceM = FIRST_TOLERANCE_M; ; toleranceM *= 2) {
    const kept = all.filter((i) => maxToleranceM[i]! > toleranceM);
    if (kept.length <= Math.max(maxPoints, fixed.length + 2)) return kept;
  }
}

/** The points that keep the shape of a path, at most `maxPoints` of them. */
export function simplifyPath<P extends LatLng>(points: readonly P[], maxPoints: number): P[] {
  return runToEnd(simplifyInSteps(points, maxPoints)).map((index) => points[index]!);
}
