import { distanceBetween } from "@/geo/geodesy";
import type { TrailPoint } from "@/geo/types";

/** Faster hops between two points may be GPS spikes. */
export const SPIKE_MAX_SPEED_M_S = 15;

const JUMP_INTERVALS = 3;
/** The track has returned when the direct distance is less than this share of the detour. */
const RETURN_RATIO = 0.25;

/**
 * Drops single points far off the track. Points with `gap` are from a thinned recording, which was
 * filtered before: their long hops would make a fast detour look like a spike.
 */
export function filterTrailSpikes(points: TrailPoint[], intervalM: number): TrailPoint[] {
  if (points.length < 3) return points;
  const jumpM = JUMP_INTERVALS * intervalM;
  const last = points.length - 1;
  let kept = points[0]!;
  const result = [kept];
  for (let i = 1; i < last; i++) {
    const point = points[i]!;
    if (point.gap === undefined && isSpike(kept, point, points[i + 1]!, jumpM)) continue;
    result.push(point);
    kept = point;
  }
  const end = points[last]!;
  if (!terminalSpike(kept, end)) result.push(end);
  return result;
}

function isSpike(before: TrailPoint, point: TrailPoint, after: TrailPoint, jumpM: number) {
  const outM = distanceBetween(before, point);
  if (outM <= jumpM) return false;
  const backM = distanceBetween(point, after);
  if (backM <= jumpM || distanceBetween(before, after) >= RETURN_RATIO * (outM + backM))
    return false;
  return spikeSpeedExceeded(before, point, after, outM, backM);
}

function spikeSpeedExceeded(
  before: TrailPoint,
  point: TrailPoint,
  after: TrailPoint,
  outM: number,
  backM: number,
) {
  if (!isTimed(before) || !isTimed(point) || !isTimed(after)) return true;
  return (
    speedMS(before, point, outM) > SPIKE_MAX_SPEED_M_S ||
    speedMS(point, after, backM) > SPIKE_MAX_SPEED_M_S
  );
}

/** The last point has no successor, so only its speed is checked. */
function terminalSpike(before: TrailPoint, end: TrailPoint) {
  if (!isTimed(before) || !isTimed(end)) return false;
  return speedMS(before, end, distanceBetween(before, end)) > SPIKE_MAX_SPEED_M_S;
}

function speedMS(a: TrailPoint, b: TrailPoint, distanceM: number): number {
  const elapsedMs = b.t - a.t;
  return elapsedMs > 0 ? distanceM / (elapsedMs / 1000) : Infinity;
}

/** Points of old or imported trails may have no time. */
function isTimed(point: TrailPoint): boolean {
  return Number.isFinite(point.t);
}
