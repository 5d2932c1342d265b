/*
 * Checks the projection of positions onto trails laid out in metres: `at` places the points,
 * `project` builds the path index and projects, and the match is compared with distances known
 * from the layout. The cases run from a single segment through empty, one-point and antimeridian
 * trails to searches with a hint, then to the values derived from a match.
 */
import { describe, expect, test } from "vitest";
import { destinationPoint } from "./geodesy";
import { buildPathIndex } from "./trailPath";
import {
  distanceToDestination,
  fartherEndpoint,
  lookaheadTarget,
  nextFollowingState,
  projectOntoTrail,
} from "./trailProjection";
import type { LatLng } from "./types";

/** Metres east and north of a fixed place. */
function at(eastM: number, northM: number, origin: LatLng = { latitude: 47, longitude: 8 }) {
  // North comes first, then east from the point reached, so the eastward metres are measured at
  // the new latitude.
  const { latitude, longitude } = destinationPoint(origin.latitude, origin.longitude, 0, northM);
  return destinationPoint(latitude, longitude, 90, eastM);
}

function project(points: LatLng[], position: LatLng, hintIndex?: number) {
  return projectOntoTrail(points, buildPathIndex(points), position, { hintIndex });
}

test("a position beside a segment", () => {
  const trail = [at(0, 0), at(100, 0), at(100, 100)];
  const match = project(trail, at(40, 30))!;
  expect(match.index).toBe(0);
  expect(match.t).toBeCloseTo(0.4, 3);
  expect(match.crossTrackM).toBeCloseTo(30, 2);
  expect(match.alongM).toBeCloseTo(40, 2);
});

test("trails with little to project on", () => {
  expect(project([], at(0, 0))).toBeNull();
  const alone = project([at(0, 0)], at(0, 50))!;
  expect(alone).toMatchObject({ index: 0, t: 0, alongM: 0 });
  expect(alone.crossTrackM).toBeCloseTo(50, 6);
  // Equal distances: the first segment, and a segment without length gives its first point.
  expect(project([at(0, 0), at(0, 0), at(0, 0)], at(5, 0))).toMatchObject({ index: 0, t: 0 });
  // With NaN the squared distances are NaN too and never below the starting Infinity, so no
  // segment is chosen.
  expect(project([at(0, 0), at(9, 0)], { latitude: NaN, longitude: 8 })).toBeNull();
});

test("across 180° of longitude the segment near the user wins, not one round the world", () => {
  // 180° lies about 53 m east of this place: 20 is before it, 70 past it on the same segment, 120
  // on the next one.
  const fiji = { latitude: -17, longitude: 179.9995 };
  const trail = [at(0, 0, fiji), at(100, 0, fiji), at(200, 0, fiji)];
  for (const eastM of [20, 70, 120]) {
    const match = project(trail, at(eastM, 10, fiji))!;
    expect(match.crossTrackM).toBeCloseTo(10, 1);
    expect(match.alongM).toBeCloseTo(eastM, 1);
  }
});

describe("with a hint", () => {
  // Out along one line for 200 segments and back on a parallel one.
  const apartM = 270;
  const out = Array.from({ length: 201 }, (_, i) => at(i * 10, 0));
  // Points 201 to 401, running west: from 510 to 500 m east is segment 350, opposite segment 50.
  const back = Array.from({ length: 201 }, (_, i) => at((200 - i) * 10, apartM));
  const trail = [...out, ...back];

  test.each([
    { northM: 80, hint: 50, index: 50, why: "near enough to the hint: other parts are ignored" },
    { northM: 150, hint: 50, index: 350, why: "further than the trust radius: the nearest part" },
    { northM: 150, hint: 900, index: 350, why: "a hint far past the end is useless" },
    { northM: 150, hint: NaN, index: 350, why: "so is one that is no number" },
  ])("$why", ({ northM, hint, index }) => {
    // 150 m north of the outward line is 120 m from the way back and beyond the 100 m of trust, so
    // the full search picks 350.
    const match = project(trail, at(505, northM), hint)!;
    expect(match.index).toBe(index);
  });

  test("looks at 129 segments of 5000 at most", () => {
    let reads = 0;
    const long = Array.from({ length: 5000 }, (_, i) => at(i * 5, 0));
    // Counts reads of points, not of `length`. The path index is built from the plain array and
    // adds none.
    const watched = new Proxy(long, {
      get(target, key) {
        if (typeof key === "string" && /^\d+$/.test(key)) reads++;
        return Reflect.get(target, key);
      },
    });
    // Hint 2490 with 64 segments on either side covers 2426 to 2554, and 12,502 / 5 falls in
    // segment 2500.
    const match = projectOntoTrail(watched, buildPathIndex(long), at(12_502, 20), {
      hintIndex: 2490,
    });
    expect(match!.index).toBe(2500);
    // Two ends for each segment, and a few for the result.
    expect(reads).toBeLessThanOrEqual(2 * 129 + 4);
  });
});

test("what is left to go, the farther end and the point to aim at", () => {
  const trail = [at(0, 0), at(100, 0), at(200, 0)];
  const index = buildPathIndex(trail);
  // About 60 m along and 30 m off: 30 + 140 to the end, 30 + 60 to the start.
  const match = projectOntoTrail(trail, index, at(60, 30))!;
  expect(distanceToDestination(index, match, "end")).toBeCloseTo(170, 1);
  expect(distanceToDestination(index, match, "start")).toBeCloseTo(90, 1);
  expect(fartherEndpoint(index, match)).toBe("end");
  expect(lookaheadTarget(trail, index, match, "end", 500)).toEqual(trail[2]);
  expect(lookaheadTarget(trail, index, match, "start", 60)!.longitude).toBeCloseTo(8, 6);
});

test.each([
  [false, 20, true],
  [true, 40, true],
  [false, 40, false],
  [true, 40.1, false],
])("following %s at %f m off the trail becomes %s", (following, crossTrackM, next) => {
  // The exit distance defaults to twice 20, so exactly 40 m keeps a follower and 40.1 m loses
  // them.
  expect(nextFollowingState(following, crossTrackM, 20)).toBe(next);
});
