/*
 * Checks `readGuidance` with positions laid out in metres around a fixed target. The user faces
 * north, so a target to the north is "ahead" and one to the west is "left". Tests that follow a
 * walk pass the memory of each reading on to the next; the others start from `INITIAL_MEMORY`.
 */
import { expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import { buildPathIndex } from "@/geo/trail/trailPath";
import type { LatLng } from "@/geo/types";
import { getDirectionToken } from "./direction";
import { INITIAL_MEMORY, readGuidance, type Situation } from "./reading";

const TARGET = { latitude: 47, longitude: 8, accuracy: 4 };

/** A position this many metres south and east of the target. */
function at(southM: number, eastM = 0) {
  // Goes south first and then east from there, so `at(300)` has the target due north.
  const { latitude, longitude } = destinationPoint(TARGET.latitude, TARGET.longitude, 180, southM);
  return destinationPoint(latitude, longitude, 90, eastM);
}

function situation(more: Partial<Situation>): Situation {
  // `more` is spread last, so a test states only what differs from a user 300 m south of the
  // target who faces north.
  return {
    target: TARGET,
    trail: null,
    user: at(300),
    accuracyM: 5,
    silentSinceMs: null,
    speedMps: 0,
    routeMps: null,
    attitude: { headingDeg: 0, accuracy: 3, isSeenFromBelow: false },
    hasCompass: true,
    nowMs: 0,
    clockMs: 0,
    handoffDeg: 45,
    arrivalFloorM: 4,
    isArriving: false,
    approach: null,
    ...more,
  };
}

/** A trail that is followed back to its start. */
function trailAlong(points: LatLng[]): Situation["trail"] {
  const pathIndex = buildPathIndex(points);
  return { points, pathIndex, destination: "start", enterM: 50, direct: false, lastIndex: null };
}

test("on a trail the words give the direction of the arrow, not of the trail's end", () => {
  // The trail leads east from the target and then south.
  const trail = trailAlong([at(0), at(0, 200), at(600, 200)]);
  // The distance runs along the trail: 500 m north and 200 m west make 700. At 5 m before the
  // corner the arrow already points around it, so the words say "left" although 205 m remain.
  const seen = [500, 20, 5, 0].map((southM) => {
    const reading = readGuidance(situation({ trail, user: at(southM, 200) }), INITIAL_MEMORY);
    const { token } = reading.direction!;
    expect(token).toBe(getDirectionToken(reading.aimDeg!));
    return [token, Math.round(reading.leg.distanceM)];
  });
  expect(seen).toEqual([
    ["ahead", 700],
    ["ahead", 220],
    ["left", 205],
    ["left", 200],
  ]);
});

test("beside a trail the words lead to its nearest point, and the arrow on along it", () => {
  const trail = trailAlong([at(0), at(600)]);
  let memory = INITIAL_MEMORY;
  // At 12 or 18 m to the east the leg is the way west to the trail, not the way to the target. At
  // 4 m the user counts as on the trail, and the leg becomes the 100 m left along it.
  const walk = [at(400, 12), at(300, 12), at(200, 18), at(100, 4)].map((user) => {
    const reading = readGuidance(situation({ trail, user }), memory);
    // The parentheses are needed, as a statement that starts with a brace would be read as a
    // block.
    ({ memory } = reading);
    expect(getDirectionToken(reading.aimDeg!)).toBe("ahead");
    return [reading.direction!.token, Math.round(reading.leg.distanceM)];
  });
  expect(walk).toEqual([
    ["left", 12],
    ["left", 12],
    ["left", 18],
    ["ahead", 100],
  ]);
});

test("there is a direction only beyond the error of the positions", () => {
  let memory = INITIAL_MEMORY;
  // With errors of 4 m for the target and 5 m for the user, the limit lies between 6 and 7 m.
  const words = [3, 6, 7, 16].map((southM, second) => {
    const reading = readGuidance(situation({ user: at(southM), nowMs: second * 1000 }), memory);
    ({ memory } = reading);
    expect(reading.distanceM).toBeCloseTo(southM);
    return reading.direction?.token ?? null;
  });
  expect(words).toEqual([null, null, "ahead", "ahead"]);
});

test.each([
  ["a bad signal", { accuracyM: 60 }],
  ["an inaccurate target", { target: { ...TARGET, accuracy: 65 } }],
])("with %s the arrow stays, with its arc, until 15 m are left", (_, doubt) => {
  // The error is larger than the 40 m left, yet the words stay and the arc opens to 90° on either
  // side.
  const near = readGuidance(situation({ ...doubt, user: at(40) }), INITIAL_MEMORY);
  expect(near.direction?.token).toBe("ahead");
  expect(near.memory.uncertainty).toMatchObject({ isDotMode: false, arcHalfAngleDeg: 90 });
  const there = readGuidance(situation({ ...doubt, user: at(14) }), near.memory);
  expect(there.direction).toBeNull();
  expect(there.memory.uncertainty).toMatchObject({ isDotMode: true });
});

test("without a heading there is a distance but no direction", () => {
  // Angles on the screen need a heading, while the distance comes from the two positions alone.
  const reading = readGuidance(situation({ attitude: null, hasCompass: false }), INITIAL_MEMORY);
  expect(reading).toMatchObject({ aimDeg: null, direction: null });
  expect(reading.distanceM).toBeCloseTo(300);
});
