/*
 * Checks how positions are matched to a trail, from single fixes to whole simulated walks. Places
 * are given in metres east and north of an origin and turned into coordinates. For the walks, a
 * path is recorded with small random errors, and noisy fixes along it are matched one by one. Each
 * match must be handed to the next call, since it carries the legs, their costs and the smoothed
 * position.
 */
import { expect, test } from "vitest";
import { angularDiff } from "@/geo/bearings";
import { destinationPoint, distanceBetween, getBearing } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { projectOntoTrail, type TrailMatch } from "./trailMatching";
import { buildPathIndex, type PathIndex, pointAtDistance } from "./trailPath";
import { lookaheadTarget, type TrailEnd } from "./trailProjection";

type Metres = readonly [eastM: number, northM: number];

/**
 * Goes north first, then east from there. With a trail point as the origin, the same function adds
 * an error to a position.
 */
function at([eastM, northM]: Metres, origin: LatLng = { latitude: 47, longitude: 8 }): LatLng {
  const { latitude, longitude } = destinationPoint(origin.latitude, origin.longitude, 0, northM);
  return destinationPoint(latitude, longitude, 90, eastM);
}

/** Parses "east,north east,north …" in metres. */
function corners(text: string): Metres[] {
  return text.split(" ").map((corner) => {
    const [eastM, northM] = corner.split(",").map(Number);
    return [eastM!, northM!];
  });
}

interface TestTrail {
  points: readonly LatLng[];
  pathIndex: PathIndex;
  destination: TrailEnd;
}

function trailOf(points: LatLng[], destination: TrailEnd = "end"): TestTrail {
  return { points, pathIndex: buildPathIndex(points), destination };
}

/**
 * Pass null as the previous match to start afresh. Otherwise pass the result for the fix before,
 * or the direction of travel is lost.
 */
function matchTrail(
  { points, pathIndex, destination }: TestTrail,
  position: LatLng,
  accuracyM: number,
  previous: TrailMatch | null,
) {
  return projectOntoTrail(points, pathIndex, position, { destination, accuracyM, previous });
}

test("a position beside a segment", () => {
  const trail = trailOf([at([0, 0]), at([100, 0]), at([100, 100])]);
  const match = projectOntoTrail(trail.points, trail.pathIndex, at([40, 30]))!;
  expect(match.index).toBe(0);
  expect(match.t).toBeCloseTo(0.4, 3);
  expect(match.crossTrackM).toBeCloseTo(30, 2);
  expect(match.alongM).toBeCloseTo(40, 2);
});

test("an invalid position or an empty trail has no match, a trail of length 0 has one", () => {
  expect(matchTrail(trailOf([]), at([0, 0]), 5, null)).toBeNull();
  // A single point is treated as a segment from the point to itself, so the match still has an
  // index and a distance.
  const single = matchTrail(trailOf([at([0, 0])]), at([30, 0]), 5, null)!;
  expect(single).toMatchObject({ index: 0, t: 0, point: at([0, 0]), alongM: 0 });
  expect(single.crossTrackM).toBeCloseTo(30, 3);
  const short = trailOf([at([0, 0]), at([0, 0]), at([9, 0])]);
  expect(matchTrail(short, { latitude: NaN, longitude: 8 }, 5, null)).toBeNull();
  expect(matchTrail(trailOf([at([0, 0]), at([0, 0])]), at([5, 0]), 5, null)!.alongM).toBe(0);
});

test("a user who walks 60 km from the trail is matched at each step", () => {
  const trail = trailOf([at([40_100, 45_000]), at([40_000, 45_000])]);
  // The previous match on the replaced trail is 40 km along, far beyond the 100 m of the new one.
  // Such a distance must not break the search.
  const first = matchTrail(trail, at([0, 0]), 5, null);
  // The map may still have the match of a trail or route that was just replaced.
  const replaced = matchTrail(trailOf([at([-40_000, 0]), at([0, 0])]), at([0, 0]), 5, null);
  for (const previous of [first, replaced]) {
    expect(matchTrail(trail, at([50, 0]), 5, previous)!.alongM).toBeCloseTo(100, 0);
  }
});

test("across 180° the nearest segment is matched", () => {
  // The trail crosses 180° about 53 m from its start, so the three positions lie before the
  // crossing, after it on the same segment, and on the next segment.
  const fiji = { latitude: -17, longitude: 179.9995 };
  const trail = trailOf([at([0, 0], fiji), at([100, 0], fiji), at([200, 0], fiji)]);
  for (const eastM of [20, 70, 120]) {
    const match = matchTrail(trail, at([eastM, 10], fiji), 5, null)!;
    expect(match.crossTrackM).toBeCloseTo(10, 1);
    expect(match.alongM).toBeCloseTo(eastM, 1);
  }
});

test("a match on a long trail reads only the points near the last match", () => {
  let reads = 0;
  const points = Array.from({ length: 5000 }, (_, i) => at([i * 5, 0]));
  const trail = trailOf(points);
  // The first match has no predecessor, so it is made on the plain array. The counter covers just
  // the second one.
  const before = matchTrail(trail, at([12_450, 20]), 5, null);
  const watched = new Proxy(points, {
    get(target, key) {
      reads++;
      return Reflect.get(target, key);
    },
  });
  const match = matchTrail({ ...trail, points: watched }, at([12_502, 20]), 5, before);
  expect(match!.index).toBe(2500);
  // Looking at all 5000 points would exceed this limit many times over.
  expect(reads).toBeLessThan(500);
});

// In the first row the saved segment wins at 80 m, although the other is 20 m away, because a
// window of 1 ends where segment 2 begins. In the second row, 150 m is beyond the 100 m for which
// a hint is trusted. In the third, the window covers the whole trail, so the nearest segment wins.
test.each([
  { savedM: 80, otherM: 20, window: 1, index: 0 },
  { savedM: 150, otherM: 120, window: 1, index: 2 },
  { savedM: 80, otherM: 20, window: 64, index: 2 },
])("without an accuracy, beside the saved segment 0 and segment 2: %o", (expected) => {
  const { savedM, otherM, window, index } = expected;
  const bend = corners(`0,0 400,0 400,${savedM + otherM} 0,${savedM + otherM}`);
  const { points, pathIndex } = trailOf(bend.map((corner) => at(corner)));
  const options = { hintIndex: 0, window };
  expect(projectOntoTrail(points, pathIndex, at([200, savedM]), options)!.index).toBe(index);
});

/** A seeded random number generator, so that every run is the same. */
function randomOf(seed: number) {
  let state = seed * 7919 + 1;
  return () => {
    // The product stays below 2^53, so it is exact, and the shift keeps the lowest 32 bits.
    state = (state * 1664525 + 1013904223) >>> 0;
    // The added half keeps the result above 0, whose logarithm would be infinite.
    return (state + 0.5) / 2 ** 32;
  };
}

/** Random errors of fixes a second apart: each is close to the one before. */
function errorsOf(random: () => number, sigmaM: number): () => Metres {
  // The Box-Muller method: two uniform numbers give one with a normal distribution.
  const gauss = () => Math.sqrt(-2 * Math.log(random())) * Math.cos(2 * Math.PI * random());
  let [eastM, northM] = [sigmaM * gauss(), sigmaM * gauss()];
  return () => {
    // Since 0.9² + 0.43² is about 1, the spread stays near sigmaM however long the walk is.
    eastM = 0.9 * eastM + 0.43 * sigmaM * gauss();
    northM = 0.9 * northM + 0.43 * sigmaM * gauss();
    return [eastM, northM];
  };
}

/** A recording of the path: a point every 5 m, with random errors. */
function record(places: readonly Metres[], random: () => number): LatLng[] {
  const path = places.map((place) => at(place));
  const pathIndex = buildPathIndex(path);
  const errors = errorsOf(random, 1.5);
  return Array.from({ length: Math.floor(pathIndex.totalM / 5) + 1 }, (_, i) =>
    at(errors(), pointAtDistance(path, pathIndex, i * 5)!),
  );
}

/**
 * Metres between two fixes. With a fix per second this is a walking pace of about 5 km/h.
 */
const STEP_M = 1.4;
const SEEDS = Array.from({ length: 10 }, (_, seed) => seed);

/**
 * Six parallel rows of 120 m. Every second one is reversed, so that the path turns back at each
 * end.
 */
const hairpins = (apartM: number) =>
  Array.from({ length: 6 }, (_, i): Metres[] => {
    const ends: Metres[] = [
      [0, i * apartM],
      [120, i * apartM],
    ];
    return i % 2 ? ends.toReversed() : ends;
  }).flat();
const OUT_AND_BACK = corners("0,0 300,0 400,100 300,0 0,0");
/**
 * The second lap stops before its last side, so that side is passed once and the others twice.
 */
const TWO_LAPS = corners("0,0 150,0 150,150 0,150 0,0 150,0 150,150 0,150");

test.each([
  // The error of the fixes in metres, and the highest share of wrong directions in percent.
  ["hairpins 10 m apart", hairpins(10), 5, 10],
  ["hairpins 10 m apart", hairpins(10), 10, 20],
  ["hairpins 20 m apart", hairpins(20), 10, 12],
  ["out and back", OUT_AND_BACK, 5, 6],
  ["out and back", OUT_AND_BACK, 15, 10],
  ["two laps", TWO_LAPS, 10, 6],
] as const)("a walk along %s (%#) is matched to the right leg", (_, places, errorM, worst) => {
  let wrong = 0;
  let all = 0;
  for (const seed of SEEDS) {
    const random = randomOf(seed);
    // Odd seeds walk to the end and even ones to the start, so both directions are covered.
    const destination = seed % 2 ? "end" : "start";
    const trail = trailOf(record(places, random), destination);
    const { points, pathIndex } = trail;
    const errors = errorsOf(random, errorM);
    // Directions are compared instead of distances along the trail: a match on the other lap,
    // which runs the same way, still gives the user a correct arrow.
    const aheadDeg = (alongM: number) => {
      const here = pointAtDistance(points, pathIndex, alongM)!;
      const ahead = lookaheadTarget(points, pathIndex, { alongM }, destination, 20)!;
      return getBearing(here.latitude, here.longitude, ahead.latitude, ahead.longitude);
    };
    let match: TrailMatch | null = null;
    // The last 30 m are left out, as the target 20 m ahead needs some trail before it.
    for (let walkedM = 0; walkedM < pathIndex.totalM - 30; walkedM += STEP_M) {
      const alongM = destination === "end" ? walkedM : pathIndex.totalM - walkedM;
      const truth = pointAtDistance(points, pathIndex, alongM)!;
      match = matchTrail(trail, at(errors(), truth), errorM, match)!;
      const offDeg = angularDiff(aheadDeg(alongM), aheadDeg(match.alongM));
      if (offDeg > 90) wrong++;
      all++;
    }
  }
  expect((100 * wrong) / all).toBeLessThan(worst);
});

/** 120 m into a dead end and back, on the way round a corner. */
const WITH_DEAD_END = corners("0,0 200,0 320,0 200,0 200,250");

const SHARP_BENDS = corners("0,0 145,40 0,80 145,120 0,160");

// The limits are metres walked. 530 m is enough for the 450 m round the corner but not for the 690
// m through the dead end.
test.each([
  // 450 m without the dead end, 690 m with it.
  ["leaves out a dead end", WITH_DEAD_END, 530],
  // 602 m.
  ["leads round sharp bends", SHARP_BENDS, 750],
] as const)("the arrow %s", (_, places, maxM) => {
  const isThere = SEEDS.map((seed) => {
    const random = randomOf(seed);
    const to = seed % 2 ? "end" : "start";
    const trail = trailOf(record(places, random), to);
    const errors = errorsOf(random, 2);
    const goal = to === "end" ? trail.points.at(-1)! : trail.points[0]!;
    let user = to === "end" ? trail.points[0]! : trail.points.at(-1)!;
    let match: TrailMatch | null = null;
    for (let walkedM = 0; walkedM < maxM; walkedM += STEP_M) {
      // The arrow is computed from the noisy position, but the true one moves. Each wrong
      // direction thus affects the following fixes, as it would for a real user.
      const seen = at(errors(), user);
      match = matchTrail(trail, seen, 5, match)!;
      const aim = lookaheadTarget(trail.points, trail.pathIndex, match, to, 25)!;
      const deg = getBearing(seen.latitude, seen.longitude, aim.latitude, aim.longitude);
      user = destinationPoint(user.latitude, user.longitude, deg, STEP_M);
      if (distanceBetween(user, goal) < 20) return true;
    }
    return false;
  });
  // One walk of the ten may fail, since the errors are random.
  expect(isThere.filter(Boolean).length).toBeGreaterThanOrEqual(9);
});

test("the way to the end includes a summit beside it", () => {
  // Up to the summit and down again is 800 m, more than MAX_WRONG_TURN_M, so at its foot the later
  // leg is not taken as a shortcut. 200 m up, the two legs are at 500 m and 900 m, and there the
  // direction walked has to rule out the way back.
  const trail = trailOf(corners("0,0 300,0 300,400 300,0 600,0").map((corner) => at(corner)));
  let match: TrailMatch | null = null;
  for (let walkedM = 0; walkedM < trail.pathIndex.totalM; walkedM += STEP_M) {
    const position = pointAtDistance(trail.points, trail.pathIndex, walkedM)!;
    match = matchTrail(trail, position, 10, match)!;
    expect(Math.abs(match.alongM - walkedM)).toBeLessThan(20);
  }
});

test("a resting user stays on the same leg in spite of noisy fixes", () => {
  const trail = trailOf(record(hairpins(10), randomOf(1)));
  const errors = errorsOf(randomOf(2), 5);
  const place = pointAtDistance(trail.points, trail.pathIndex, 190)!;
  let match: TrailMatch | null = null;
  // Walking up to the resting place first gives the legs their costs. Without this, nothing would
  // tell the neighbouring rows apart.
  for (let alongM = 60; alongM < 190; alongM += STEP_M) {
    const truth = pointAtDistance(trail.points, trail.pathIndex, alongM)!;
    match = matchTrail(trail, at(errors(), truth), 5, match);
  }
  for (let second = 0; second < 300; second++) {
    match = matchTrail(trail, at(errors(), place), 5, match)!;
    // The neighbouring rows pass this place about 130 m earlier and later along the trail, so a
    // jump to one of them would exceed 40 m.
    expect(Math.abs(match.alongM - 190)).toBeLessThan(40);
  }
});

test.each(["the last match", "the saved place"])(
  "on switchbacks, %s leads to no other leg after a gap",
  (known) => {
    const { points, pathIndex } = trailOf(record(hairpins(30), randomOf(1)));
    let match: TrailMatch | null = null;
    let hintIndex: number | null = null;
    // Walks 50 m, then skips 150 m, which usually leads to another row.
    for (let backM = 20; backM < pathIndex.totalM; backM += 200) {
      if (match && known === "the saved place") {
        // Imitates a new visit: the segment is kept, but the costs and the smoothed position are
        // gone. The hint affects the first fix after the gap, as later ones have a previous match.
        hintIndex = match.index;
        match = null;
      }
      for (let alongM = backM; alongM < backM + 50; alongM += STEP_M) {
        const position = pointAtDistance(points, pathIndex, alongM)!;
        match = projectOntoTrail(points, pathIndex, position, {
          accuracyM: 12,
          previous: match,
          hintIndex,
        })!;
        // The rows are 30 m apart, so a match on a neighbouring one would be much farther away
        // than 12 m.
        expect(match.crossTrackM).toBeLessThan(12);
      }
    }
  },
);

test("after minutes without a position on a winding way out and back, the user is on the way out", () => {
  // Twice as long as the straight line.
  const out = Array.from({ length: 21 }, (_, i): Metres => [i * 30, i % 2 ? 52 : 0]);
  // The turning point is left out of the way back, so that it isn't there twice.
  const trail = trailOf([...out, ...out.toReversed().slice(1)].map((corner) => at(corner)));
  let match: TrailMatch | null = null;
  // The last step is 280 m along the trail but about 144 m in a straight line. Legs count as the
  // same within 3 × 144 + 35 = 467 m, so the way out keeps its history. The way back passes this
  // place at about 2040 m.
  for (const alongM of [20, 50, 80, 360]) {
    const position = pointAtDistance(trail.points, trail.pathIndex, alongM)!;
    match = matchTrail(trail, position, 5, match)!;
  }
  expect(match!.alongM).toBeCloseTo(360, 0);
});
