import { expect, test } from "vitest";
import type { LngLatBounds } from "@/platform/map/types";
import { boundsContain, boundsOfPoints } from "./frames";
import {
  isInView,
  newOverview,
  nextFrame,
  type OverviewMemory,
  type OverviewWish,
} from "./overview";

const at = (longitude: number, latitude = 47) => ({ latitude, longitude });

test.each<[string, number[], LngLatBounds | null]>([
  ["nothing", [], null],
  ["one place", [8], [8, 47, 8, 47]],
  ["places on one side", [8, 20, -30], [-30, 47, 20, 47]],
  ["places on both sides of the date line", [179, -179, 177], [177, 47, 181, 47]],
  ["places without a longitude", [8, NaN], [8, 47, 8, 47]],
])("the box around %s", (_, longitudes, bounds) => {
  expect(boundsOfPoints(longitudes.map((lng) => at(lng)))).toEqual(bounds);
});

test("a box holds what lies in it a turn further on", () => {
  expect(boundsContain([177, 0, 183, 9], [-179, 1, -178, 2])).toBe(true);
  expect(boundsContain([-183, 0, -177, 9], [179, 1, 184, 2])).toBe(false);
});

test.each<LngLatBounds>([
  [178, 40, 182, 50],
  [178, 40, -178, 50],
  [-182, 40, -178, 50],
])("places on both sides of the date line are in view of a map over it: %j", (...visible) => {
  expect(isInView([179, 44, 181, 46], visible, false)).toBe(true);
  expect(isInView([177, 44, 181, 46], visible, false)).toBe(false);
});

const NOTHING: OverviewWish = {
  lines: [],
  route: [],
  places: [],
  user: null,
  more: [],
  frameUser: true,
  auto: false,
  reframeKey: 0,
};

/** One wish after another, `isNew` after the user was followed; the frames that the map was given. */
function frames(wishes: (Partial<OverviewWish> & { isNew?: boolean })[], isMoved = false) {
  let memory: OverviewMemory = newOverview(NOTHING);
  return wishes.map(({ isNew = false, ...wish }, i) => {
    const when = { isNew: isNew || i === 0, isMoved, nowMs: i * 1000 };
    const step = nextFrame(memory, { ...NOTHING, ...wish }, when);
    memory = step.memory;
    if (!step.frame) return null;
    const [west, , east] = step.frame.bounds;
    const round = (deg: number) => Math.round(deg * 1e4) / 1e4;
    return [round((west + east) / 2), round(east - west), step.frame.durationMs];
  });
}

test("without a position the map opens on the pins, and goes to the user once they are found", () => {
  const more = [at(8), at(10)];
  expect(frames([{}, { more }, { more, user: at(20) }, { more, user: at(21) }])).toEqual([
    null,
    [9, 2, 0],
    [20, 0.0027, 500],
    null,
  ]);
});

test("after somebody was followed, the whole is shown with where they are now", () => {
  expect(frames([{ user: at(20) }, { user: at(21), isNew: true }, { user: at(22) }])).toEqual([
    [20, 0.0027, 0],
    [21, 0.0027, 500],
    null,
  ]);
});

test("a map that was dragged stays until the user is found or asks", () => {
  const places = [at(20), at(20.001)];
  const wishes = [
    { more: [at(8)] },
    { places },
    { places, user: at(20) },
    { places, user: at(21) },
    { places, user: at(21), reframeKey: 1 },
  ];
  const frame = [20.0005, 0.0027, 500];
  expect(frames(wishes, true)).toEqual([[8, 0.0027, 0], null, frame, null, frame]);
});

test("a new route is shown with the user, also to who has moved the map", () => {
  const places = [at(8)];
  const user = at(8.1);
  const route = [at(8), at(8.05)];
  const wishes = [
    { places, frameUser: false },
    { places, user, route },
    { places, user, route },
  ];
  expect(frames(wishes, true)).toEqual([[8, 0.0027, 0], [8.05, 0.124, 350], null]);
});

test("what is kept in view is framed anew once it leaves the frame, or the user was followed", () => {
  const places = [at(8)];
  const auto = true;
  const walk = [8.1, 8.12, 8.13].map((lng) => ({ auto, places, user: at(lng) }));
  expect(frames([...walk, { ...walk[2], isNew: true }])).toEqual([
    [8.05, 0.144, 0],
    null,
    [8.065, 0.1872, 700],
    [8.065, 0.1872, 700],
  ]);
});
