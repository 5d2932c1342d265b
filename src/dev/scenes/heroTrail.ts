/*
 * Generates a repeatable walk with timestamps, accuracies and an elevation profile from a short
 * list of control points. A smooth curve is laid through them in metres, jittered with seeded
 * random numbers, timed at walking speed and moved to the given origin. The finished points are
 * then sampled again for elevation.
 */
import { finalizeTrailElevation, sampleTrail } from "@/geo/trail/trailElevation";
import type { LatLng, TrailElevation, TrailPoint } from "@/geo/types";
import { type Metres, offsetBy } from "@/map/follow/localFrame";
import type { Trail } from "@/store/types";

export const POINT_SPACING_M = 10;
const WALKING_MPS = 1.05;
const JITTER_M = 4;
const SEED = 6_203_373;

/** Offsets from the trail's origin. */
const CONTROL_POINTS: readonly Metres[] = [
  [0, 0],
  [-30, 70],
  [-20, 150],
  [40, 210],
  [120, 250],
  [60, 320],
  [170, 370],
  [70, 440],
  [190, 490],
  [80, 560],
  [200, 615],
  [100, 685],
  [230, 740],
  [300, 820],
  [390, 880],
  [430, 960],
  [380, 1040],
  [300, 1090],
  [330, 1170],
  [420, 1220],
  [350, 1290],
  [450, 1350],
  [400, 1430],
  [480, 1490],
  [550, 1560],
];

/** Mulberry32 with a fixed seed: every trail has the same jitter. */
export function makeRandom(): () => number {
  // The state belongs to the returned function, so each call of `makeRandom` restarts the
  // sequence.
  let state = SEED;
  return () => {
    state = (state + 1_831_565_813) >>> 0;
    let z = Math.imul(state ^ (state >>> 15), state | 1);
    z ^= z + Math.imul(z ^ (z >>> 7), z | 61);
    return ((z ^ (z >>> 14)) >>> 0) / 2 ** 32;
  };
}

/**
 * Runs from `p1` at u = 0 to `p2` at u = 1; the outer two values only shape the bend.
 */
function catmullRom(p0: number, p1: number, p2: number, p3: number, u: number): number {
  return (
    0.5 *
    (2 * p1 +
      (p2 - p0) * u +
      (2 * p0 - 5 * p1 + 4 * p2 - p3) * u ** 2 +
      (3 * p1 - p0 - 3 * p2 + p3) * u ** 3)
  );
}

/** Curve through the control points, in steps of about 10 m. */
function curve(): Metres[] {
  // Clamping repeats the first and last control points, which gives the end legs the outer
  // neighbours they lack.
  const at = (index: number) =>
    CONTROL_POINTS[Math.min(Math.max(index, 0), CONTROL_POINTS.length - 1)]!;
  const legs = CONTROL_POINTS.slice(1).flatMap((next, k) => {
    const [before, from, after] = [at(k - 1), at(k), at(k + 2)];
    const lengthM = Math.hypot(next[0] - from[0], next[1] - from[1]);
    // The first leg is about 76 m long and gets 8 steps. At least one step avoids a division by
    // zero.
    const steps = Math.max(1, Math.round(lengthM / POINT_SPACING_M));
    // `s / steps` stays below 1, because a leg's end is the start of the next one. The very last
    // point is added after all legs.
    return Array.from({ length: steps }, (_, s): Metres => {
      const along = (axis: 0 | 1) =>
        catmullRom(before[axis], from[axis], next[axis], after[axis], s / steps);
      return [along(0), along(1)];
    });
  });
  return [...legs, at(CONTROL_POINTS.length - 1)];
}

function buildHeroTrack(origin: LatLng, startedAt: number): TrailPoint[] {
  // Three draws per point, in the order east, north, accuracy. Adding or reordering draws changes
  // the whole trail.
  const random = makeRandom();
  let before: Metres | null = null;
  let t = startedAt;
  return curve().map(([eastM, northM]) => {
    const here: Metres = [
      eastM + (random() - 0.5) * JITTER_M,
      northM + (random() - 0.5) * JITTER_M,
    ];
    // Time follows the jittered distance: 10 m take about 9.5 s. `t` stays unrounded here so that
    // rounding errors don't add up.
    if (before) t += (Math.hypot(here[0] - before[0], here[1] - before[1]) / WALKING_MPS) * 1000;
    before = here;
    const accuracy = Math.round((3 + 3 * random()) * 10) / 10;
    return { ...offsetBy(origin, here), t: Math.round(t), accuracy };
  });
}

export function mockElevation(
  points: readonly LatLng[],
  altitudeAt: (distanceM: number, lengthM: number) => number,
): TrailElevation {
  const plan = sampleTrail(points);
  // One altitude for each distance in the plan, in the same order.
  const altitudesM = plan.distancesM.map((distanceM) => altitudeAt(distanceM, plan.lengthM));
  return finalizeTrailElevation(altitudesM, plan, "mock", Date.now());
}

/** A smooth climb with a dip before its end. */
function heroAltitudeAt(distanceM: number, lengthM: number): number {
  // A trail without length counts as all start, which avoids 0 / 0.
  const f = lengthM > 0 ? distanceM / lengthM : 0;
  // Eases in and out: 0 at the start, 210 m halfway, 420 m at the end.
  const climb = 420 * f ** 2 * (3 - 2 * f);
  const dip = 18 * Math.exp(-(((f - 0.7) / 0.05) ** 2));
  return 1220 + climb - dip + 3 * Math.sin(distanceM / 55);
}

export function buildHeroTrail(pinId: string, origin: LatLng, startedAt: number): Trail {
  const points = buildHeroTrack(origin, startedAt);
  return {
    pinId,
    points,
    startedAt,
    endedAt: points.at(-1)!.t!,
    intervalM: POINT_SPACING_M,
    elevation: mockElevation(points, heroAltitudeAt),
  };
}

/** A position a few metres beside a point of a trail. */
export const besidePoint = (point: LatLng): LatLng => offsetBy(point, [5, 6]);

export function trailPointAtFraction({ points }: Trail, fraction: number): LatLng {
  // The fraction has to lie between 0 and 1 and the trail needs a point, since `!` checks nothing
  // at run time.
  return besidePoint(points[Math.round((points.length - 1) * fraction)]!);
}
