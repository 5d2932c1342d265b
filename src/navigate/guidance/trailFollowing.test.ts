/*
 * Checks guidance along synthetic trails laid out in metres east and north of one origin, so the
 * expected distances follow from plane geometry. Single updates start from `INITIAL_TRAIL_MEMORY`;
 * sequences hand the memory of one update to the next, because following, hysteresis and held
 * distances depend on it. `followTrail` forgets that memory when it gets another `points` array,
 * so a sequence must reuse the array it began with.
 */
import { expect, test } from "vitest";
import { destinationPoint, distanceBetween } from "@/geo/geodesy";
import { buildPathIndex, pointAtDistance } from "@/geo/trail/trailPath";
import type { LatLng } from "@/geo/types";
import { followTrail, INITIAL_TRAIL_MEMORY, type TrailFollowContext } from "./trailFollowing";

const ORIGIN = { latitude: 47, longitude: 8 };

/** A position along a trail that leads east, and `asideM` north of it. */
function at(alongM: number, asideM = 0) {
  const { latitude, longitude } = destinationPoint(ORIGIN.latitude, ORIGIN.longitude, 90, alongM);
  return destinationPoint(latitude, longitude, 0, asideM);
}

/**
 * `choice` is spread last and overrides the defaults. Tests with their own shape take only the
 * other settings from `trail(0)` and replace both `points` and `pathIndex`, which must belong
 * together.
 */
function trail(lengthM: number, choice: Partial<TrailFollowContext> = {}): TrailFollowContext {
  const points = [at(0), at(lengthM / 2), at(lengthM)];
  const pathIndex = buildPathIndex(points);
  const usual = { destination: "start", enterM: 50, direct: false, lastIndex: null } as const;
  return { points, pathIndex, ...usual, ...choice };
}

// Without direct guidance, the aim lies 25 m ahead while following, as in 300 - 25 = 275, but at
// 80 m aside it is the nearest point. At `at(560, 12)` the end is 42 m away and the trail 12 m, so
// the user joins it there; at `at(620, 20)` the end itself is the nearest point.
test.each([
  // On a trail of 600 m: the point the arrow shows, the end of the leg, and the shown distance.
  ["on the trail", {}, at(300, 4), { aim: at(275), leg: "start", legM: 300 }],
  [
    "on the trail, to its end",
    { destination: "end" },
    at(300),
    { aim: at(325), leg: "end", legM: 300 },
  ],
  ["beside the trail", {}, at(300, 30), { aim: at(275), leg: "middle", legM: 30 }],
  ["far from the trail", {}, at(300, 80), { aim: at(300), leg: "middle", legM: 80 }],
  ["before the other end", {}, at(620, 20), { aim: at(600), leg: "end", legM: 28 }],
  ["beside the other end", {}, at(560, 12), { aim: at(535), leg: "middle", legM: 12 }],
  ["near the destination", {}, at(20, 30), { aim: at(0), leg: "start", legM: 36 }],
  [
    "with direct guidance",
    { direct: true },
    at(300, 80),
    { aim: at(0), leg: "start", legM: 310.5 },
  ],
] as const)("%s", (_, choice, user, expected) => {
  const guidance = followTrail(trail(600, choice), INITIAL_TRAIL_MEMORY, user, 5)!;
  // The aim is computed, so it is compared by its distance from the expected point, not by equal
  // coordinates.
  expect(distanceBetween(guidance.aim, expected.aim)).toBeLessThan(0.5);
  expect(guidance.leg.at).toBe(expected.leg);
  expect(guidance.leg.distanceM).toBeCloseTo(expected.legM, 0);
});

// The user stands on segment 70, and the saved segment 0 runs 69 m to the south. `followTrail`
// passes a null accuracy on as 0, which keeps that hint from winning.
test("without an accuracy, the segment of an earlier visit doesn't count beside another one", () => {
  const side = Array.from({ length: 70 }, (_, i) => at(200, i));
  const points = [at(0), ...side, at(0, 69)];
  const bend = { ...trail(0), points, pathIndex: buildPathIndex(points), lastIndex: 0 };
  const { memory } = followTrail(bend, INITIAL_TRAIL_MEMORY, at(100, 69), null)!;
  expect(memory.match!.index).toBe(70);
});

// The loop is 800 m long, so 2 m after its start 798 m are left towards the end, rounded to 800.
// The first call already counts as having followed the trail, so it is `preferOwnLeg`, not the
// rule for setting out, that keeps the match on the first side.
test("who chooses the other end of a round trail keeps the place on it", () => {
  const points = [at(0), at(200), at(200, 200), at(0, 200), at(0)];
  const round = { ...trail(0), points, pathIndex: buildPathIndex(points) };
  let memory = INITIAL_TRAIL_MEMORY;
  const follow = (destination: "start" | "end", alongM: number) => {
    const guidance = followTrail({ ...round, destination }, memory, at(alongM), 5)!;
    memory = guidance.memory;
    return Math.round(guidance.distanceM / 10) * 10;
  };
  expect(follow("start", 14)).toBe(10);
  expect([2, 9, 16, 30, 60].map((alongM) => follow("end", alongM))).toEqual([
    800, 790, 780, 770, 740,
  ]);
});

// Either a match made from afar or the saved segment 3, the last side, could place the user at the
// finish. Both are ignored within 50 m of the start until the trail has been followed. The walk
// ends at the same place with 0 m left, because by then the previous match counts.
test.each([
  ["a look at it from 5 km away", [at(0, 5000)], 0],
  ["an earlier walk", [], 3],
] as const)(
  "at the start of a round trail, all of it is still ahead after %s",
  (_, looks, lastIndex) => {
    const points = [at(0), at(200), at(200, 200), at(0, 200), at(0)];
    const pathIndex = buildPathIndex(points);
    const round = { ...trail(0, { destination: "end", lastIndex }), points, pathIndex };
    let memory = INITIAL_TRAIL_MEMORY;
    const follow = (user: LatLng) => {
      const guidance = followTrail(round, memory, user, 5)!;
      memory = guidance.memory;
      return Math.round(guidance.distanceM);
    };
    for (const home of looks) follow(home);
    const leftM = [];
    for (let walkedM = 2; walkedM <= 800; walkedM += 14) {
      leftM.push(follow(pointAtDistance(points, pathIndex, walkedM)!));
    }
    expect([leftM[0], leftM.at(-1)]).toEqual([798, 0]);
  },
);

// The way is 100 m east and then 400 m back west. A match on the second leg would leave only 300
// m.
test("at the first point of a route that returns past it, all of the route is still ahead", () => {
  const points = [at(0), at(100), at(-300)];
  const route = { ...trail(0, { destination: "end" }), points, pathIndex: buildPathIndex(points) };
  const { distanceM } = followTrail(route, INITIAL_TRAIL_MEMORY, at(0), 5)!;
  expect(distanceM).toBeCloseTo(500, 0);
});

// The 49 m of the second update engage guidance, but its accuracy of 101 m is rough, so leaving at
// 108 m counts as being elsewhere. After 49 m with a good accuracy, the same 108 m are reported as
// 110, in steps of 5 m. In between, 90 m still counts as following, while 60 m is too far to start
// again.
test("leaving the trail is reported only after it was followed with a position that is not rough", () => {
  const context = trail(600);
  let memory = INITIAL_TRAIL_MEMORY;
  const asideM = [200, 49, 90, 108, 60, 49, 90, 108, 104, 60, 50];
  const states = asideM.map((distanceM, index) => {
    memory = followTrail(context, memory, at(300, distanceM), index < 2 ? 101 : 5)!.memory;
    return [memory.engaged, memory.isElsewhere, memory.offTrailM];
  });
  expect(states).toEqual([
    [false, false, null],
    [true, false, null],
    [true, false, null],
    [false, true, null],
    [false, true, null],
    [true, false, null],
    [true, false, null],
    [false, false, 110],
    [false, false, 105],
    [false, false, 60],
    [true, false, null],
  ]);
  expect(followTrail({ ...context, direct: true }, memory, at(300, 200), 5)!.memory).toMatchObject({
    engaged: false,
    offTrailM: null,
  });
});

// The accuracy widens the distance at which following ends: 639.5 m lies within 640 but beyond
// 639. The reported 640 is 639.5 rounded to a step of 5 m.
test("a rough position doesn't prove that the user has left the trail", () => {
  const context = trail(600);
  const { memory } = followTrail(context, INITIAL_TRAIL_MEMORY, at(300), 5)!;
  const offTrailM = [640, 639].map(
    (accuracyM) => followTrail(context, memory, at(300, 639.5), accuracyM)!.memory.offTrailM,
  );
  expect(offTrailM).toEqual([null, 640]);
});

// The zone is the smaller of `enterM` and a third of the length, here 30 m instead of 50, so a
// middle part remains.
test("the end zones of a short trail cover a third of it each", () => {
  const joins = [29, 31, 59, 61].map(
    (alongM) => followTrail(trail(90), INITIAL_TRAIL_MEMORY, at(alongM), 5)!.memory.joinAt,
  );
  expect(joins).toEqual(["start", "middle", "middle", "end"]);
});

// With an error of 15 m the way back appears from 30 m and stays down to 15 m, so 16 m shows it
// only after 32 m did.
test("the way back to the trail appears beyond twice the position's error and disappears within it", () => {
  const context = trail(600);
  let memory = INITIAL_TRAIL_MEMORY;
  const shown = [4, 28, 32, 16, 14].map((asideM) => {
    const guidance = followTrail(context, memory, at(300, asideM), 15)!;
    memory = guidance.memory;
    return [guidance.leg.at, Math.round(guidance.leg.distanceM)];
  });
  expect(shown).toEqual([
    ["start", 300],
    ["start", 300],
    ["middle", 32],
    ["middle", 16],
    ["start", 300],
  ]);
});

// A shown distance is held until it differs by at least 8 m, the accuracy: 293 is 7 m off and
// changes nothing, 291 is 9 m off and becomes the new held value.
test("distances don't flicker with the position's error", () => {
  const context = trail(600);
  let memory = INITIAL_TRAIL_MEMORY;
  const shownM = [300, 307, 293, 291, 298].map((alongM) => {
    const guidance = followTrail(context, memory, at(alongM), 8)!;
    memory = guidance.memory;
    return Math.round(guidance.leg.distanceM);
  });
  expect(shownM).toEqual([300, 300, 300, 291, 291]);
});

// `toBe` compares identity; an equal copy would make maps render again.
test("the match stays the same record while the user rests", () => {
  const context = trail(600);
  const first = followTrail(context, INITIAL_TRAIL_MEMORY, at(300, 4), 5)!.memory;
  const second = followTrail(context, first, at(300, 4), 5)!.memory;
  expect(second.match).toBe(first.match);
});
