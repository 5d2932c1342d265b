import { RAD_PER_DEG } from "@/geo/geodesy";
import { longitudeStep } from "@/geo/trail/trailPath";
import type { LatLng } from "@/geo/types";

const M_PER_DEGREE = 111_320;
const FIRST_TOLERANCE_M = 2;

/** A flat picture of the path in metres, also across 180°. */
function project(points: readonly LatLng[]): { x: Float64Array; y: Float64Array } {
  const x = new Float64Array(points.length);
  const y = new Float64Array(points.length);
  const meanLatitude = points.reduce((sum, { latitude }) => sum + latitude, 0) / points.length;
  const perLongitude = M_PER_DEGREE * Math.cos(meanLatitude * RAD_PER_DEG);
  let longitude = points[0]?.longitude ?? 0;
  for (const [i, point] of points.entries()) {
    longitude += longitudeStep(points[i - 1]?.longitude ?? longitude, point.longitude);
    x[i] = longitude * perLongitude;
    y[i] = point.latitude * M_PER_DEGREE;
  }
  return { x, y };
}

/**
 * For each point the tolerance below which the Ramer-Douglas-Peucker algorithm keeps it: one pass
 * answers for every tolerance. The fixed points and both ends are kept by any.
 */
function* keptBelow(
  points: readonly LatLng[],
  fixed: readonly number[],
): Generator<number, Float64Array> {
  const { x, y } = project(points);
  const last = points.length - 1;
  const kept = new Float64Array(points.length);
  const ends = [...new Set([0, ...fixed, last])];
  for (const end of ends) kept[end] = Infinity;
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
    // What a wider tolerance drops takes all between its neighbours with it.
    const limit = Math.min(Math.sqrt(farthest2), kept[from]!, kept[to]!);
    if (farthest !== -1 && limit > FIRST_TOLERANCE_M) {
      kept[farthest] = limit;
      stack.push([from, farthest], [farthest, to]);
    } else {
      done += to - from;
    }
    yield done / last;
  }
  return kept;
}

/**
 * The numbers of the points that keep a path's shape, at most `most` of them: the tolerance starts
 * at 2 m and doubles until they are few enough. The fixed ones always stay.
 */
export function* simplifyPath(
  points: readonly LatLng[],
  most: number,
  fixed: readonly number[] = [],
): Generator<number, number[]> {
  const all = points.map((_, i) => i);
  if (points.length <= 2) return all;
  const kept = yield* keptBelow(points, fixed);
  for (let toleranceM = FIRST_TOLERANCE_M; ; toleranceM *= 2) {
    const chosen = all.filter((i) => kept[i]! > toleranceM);
    if (chosen.length <= Math.max(most, fixed.length + 2)) return chosen;
  }
}
