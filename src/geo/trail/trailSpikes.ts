import { distanceBetween } from "@/geo/geodesy";
import type { TrailPoint } from "@/geo/types";

/** Faster hops between two points may be GPS spikes. */
export const SPIKE_MAX_SPEED_M_S = 15;

const JUMP_INTERVALS = 3;
/** The track has returned when the direct distance is less than this share of the detour. */
const RETURN_RATIO = 0.25;

/** A hop this long and faster than sound is a jump to or from a wrong position. */
const JUMP_MIN_M = 500;
const JUMP_MIN_SPEED_M_S = 340;
/**
 * Longest time at a wrong position. What lasts longer is the walk itself, which began and ended at a
 * wrong position, as with the Wi-Fi at home.
 */
const DETOUR_MAX_MS = 10 * 60_000;
/** Largest share of the trail's points at a wrong position, for the same reason. */
const DETOUR_MAX_SHARE = 0.5;

/**
 * Drops the points at wrong positions: all between a jump and the jump back, and single ones far off the
 * track. Points with `gap` are from a thinned recording, which was filtered before: their long hops would
 * make a fast detour look like a single spike.
 *
 * Only for recordings: the times of some imported tracks are all within a minute, and they would lose their
 * longest straights.
 */
export function filterTrailSpikes(recorded: TrailPoint[], intervalM: number): TrailPoint[] {
  if (recorded.length < 3) return recorded;
  // Single wrong points go first: one that follows a tunnel would make the true points between them look like a
  // detour.
  const points = withoutDetours(withoutSpikes(recorded, intervalM), intervalM);
  const [before, end] = [points.at(-2)!, points.at(-1)!];
  return terminalSpike(before, end) ? points.slice(0, -1) : points;
}

/** Drops single points far off the track. */
function withoutSpikes(points: TrailPoint[], intervalM: number): TrailPoint[] {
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
  result.push(points[last]!);
  return result;
}

/** Drops all points between a jump and the jump back, as with jammed satellites. */
function withoutDetours(points: TrailPoint[], intervalM: number): TrailPoint[] {
  /** Length of the hop that ends at each point. */
  const hopsM = points.map((point, i) => (i > 0 ? distanceBetween(points[i - 1]!, point) : 0));
  const longHops = [...points.keys()].filter((i) => hopsM[i]! >= JUMP_MIN_M);
  const jumps = longHops.filter((i) => {
    const [from, to] = [points[i - 1]!, points[i]!];
    return isTimed(from) && isTimed(to) && speedMS(from, to, hopsM[i]!) > JUMP_MIN_SPEED_M_S;
  });
  // A flight has thousands of long hops, and this runs at each new point.
  if (jumps.length === 0) return points;

  const isDetour = (start: number, end: number) =>
    end - start <= points.length * DETOUR_MAX_SHARE &&
    points[end - 1]!.t - points[start]!.t <= DETOUR_MAX_MS &&
    distanceBetween(points[start - 1]!, points[end]!) <
      RETURN_RATIO * (hopsM[start]! + hopsM[end]!);

  /** Index of the first point after the detour that starts at `start`, if there is one. */
  function detourEnd(start: number): number | undefined {
    // One of both hops may be slower, after a time without a signal.
    if (jumps.includes(start)) return longHops.find((end) => end > start && isDetour(start, end));
    const nextJump = jumps.find((end) => end > start);
    return nextJump && isDetour(start, nextJump) ? nextJump : undefined;
  }

  const result: TrailPoint[] = [];
  for (let i = 0; i < points.length; i++) {
    if (hopsM[i]! >= JUMP_MIN_M) i = detourEnd(i) ?? i;
    result.push(points[i]!);
  }
  // The last point of a detour can remain, if it is closer to the track than the others.
  return withoutSpikes(result, intervalM);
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
