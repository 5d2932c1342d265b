/*
 * Checks how the bounds helpers treat the date line and when the overview camera picks a new
 * frame. The sequence tests feed successive contents through `nextFrame` and hand the state of one
 * step to the next, so an expected value depends on the steps before it. A frame is reduced to its
 * centre longitude, its width in degrees and its duration; null means that the map stays where it
 * is.
 */
import { expect, test } from "vitest";
import type { LngLatBounds } from "@/platform/map/types";
import { boundsContain, boundsOfPoints } from "./frames";
import {
  isContentVisible,
  initialOverview,
  nextFrame,
  recenterFrame,
  type OverviewState,
  type OverviewContent,
} from "./overview";

const at = (longitude: number, latitude = 47) => ({ latitude, longitude });

// In the date line case the longitudes sort to -179, 177, 179. The widest gap, 356°, lies between
// the first two, so west becomes 177 and east -179 + 360 = 181.
test.each<[string, number[], LngLatBounds | null]>([
  ["nothing", [], null],
  ["one place", [8], [8, 47, 8, 47]],
  ["places on one side", [8, 20, -30], [-30, 47, 20, 47]],
  ["places on both sides of the date line", [179, -179, 177], [177, 47, 181, 47]],
  ["places without a longitude", [8, NaN], [8, 47, 8, 47]],
])("the bounds of %s", (_, longitudes, bounds) => {
  expect(boundsOfPoints(longitudes.map((lng) => at(lng)))).toEqual(bounds);
});

test("bounds contain the same places with longitudes 360° apart", () => {
  // The edge sums 360 and -357 differ by 717, which rounds to one full turn, so -179 to -178 is
  // compared as 181 to 182.
  expect(boundsContain([177, 0, 183, 9], [-179, 1, -178, 2])).toBe(true);
  expect(boundsContain([-183, 0, -177, 9], [179, 1, 184, 2])).toBe(false);
});

test.each<LngLatBounds>([
  [178, 40, 182, 50],
  [178, 40, -178, 50],
  [-182, 40, -178, 50],
])("places on both sides of the date line are visible on a map across it: %j", (...visible) => {
  // With `wasVisible` false the map shrinks by 6% on each side, in the first case to 178.24 to
  // 181.76.
  expect(isContentVisible([179, 44, 181, 46], visible, false)).toBe(true);
  expect(isContentVisible([177, 44, 181, 46], visible, false)).toBe(false);
});

const NO_CONTENT: OverviewContent = {
  trail: [],
  route: [],
  places: [],
  user: null,
  isUserRough: false,
  fitContent: [],
  isGroup: false,
  frameUser: true,
  autoFrame: false,
  reframeKey: 0,
};

/** The frames for successive contents; `isNew` after following the user. */
function frames(contents: (Partial<OverviewContent> & { isNew?: boolean })[], isMoved = false) {
  let state: OverviewState = initialOverview(NO_CONTENT);
  return contents.map(({ isNew = false, ...content }, i) => {
    // `isMoved` holds for the whole sequence, whereas the driver clears it when it shows a frame.
    const when = { isNew: isNew || i === 0, isMoved, nowMs: i * 1000 };
    const step = nextFrame(state, { ...NO_CONTENT, ...content }, when);
    state = step.state;
    if (!step.frame) return null;
    const [west, , east] = step.frame.bounds;
    const round = (deg: number) => Math.round(deg * 1e4) / 1e4;
    return [round((west + east) / 2), round(east - west), step.frame.durationMs];
  });
}

test("without a position the map opens on the pins, and moves to the user's first position", () => {
  const fitContent = [at(8), at(10)];
  expect(
    frames([{}, { fitContent }, { fitContent, user: at(20) }, { fitContent, user: at(21) }]),
  ).toEqual([null, [9, 2, 0], [20, 0.0027, 500], null]);
});

test("after following, the overview includes the user's current position", () => {
  expect(frames([{ user: at(20) }, { user: at(21), isNew: true }, { user: at(22) }])).toEqual([
    [20, 0.0027, 0],
    [21, 0.0027, 500],
    null,
  ]);
});

test("a dragged map stays until a new frame is requested, also at the user's first position", () => {
  const places = [at(20), at(20.001)];
  const contents = [
    { fitContent: [at(8)] },
    { places },
    { places, user: at(20) },
    { places, user: at(21) },
    { places, user: at(21), reframeKey: 1 },
  ];
  // The steps that return null still store the first position, 20. The requested frame therefore
  // spans 20 to 20.001, ignores 21, and is widened to the minimum span.
  const frame = [20.0005, 0.0027, 500];
  expect(frames(contents, true)).toEqual([[8, 0.0027, 0], null, null, null, frame]);
});

test("a dragged map of a group is only framed for the first time", () => {
  const group = { isGroup: true, places: [at(8), at(8.1)] };
  const contents = [{ isGroup: true }, group, { ...group, user: at(8.2) }];
  expect(frames(contents, true)).toEqual([null, [8.05, 0.124, 0], null]);
  expect(frames(contents)).toEqual([null, [8.05, 0.124, 0], [8.1, 0.248, 500]]);
});

test("a new route is framed with the user, even on a dragged map", () => {
  const places = [at(8)];
  const user = at(8.1);
  // Routes are compared by identity, so the last two steps must share this array; an equal copy
  // would be framed again.
  const route = [at(8), at(8.05)];
  const contents = [
    { places, frameUser: false },
    { places, user, route },
    { places, user, route },
  ];
  expect(frames(contents, true)).toEqual([[8, 0.0027, 0], [8.05, 0.124, 350], null]);
});

test("a group is framed with a margin, and more closely than places", () => {
  const group = (...longitudes: number[]) => ({
    isGroup: true,
    places: longitudes.map((lng) => at(lng)),
  });
  expect(frames([group(8)])).toEqual([[8, 0.0018, 0]]);
  // With its margins the 0.0002° between the two people grows to 0.000248°, still below their
  // minimum of 0.0009°.
  expect(frames([{ ...group(8), user: at(8.0002) }])).toEqual([[8.0001, 0.0009, 0]]);
  expect(frames([group(8, 8.1)])).toEqual([[8.05, 0.124, 0]]);
  const [west, , east] = recenterFrame(at(8), true).bounds;
  expect(east - west).toBeCloseTo(0.0018);
});

test("auto-frame moves when content leaves the last frame, and after following", () => {
  const places = [at(8)];
  const autoFrame = true;
  const walk = [8.1, 8.12, 8.13].map((lng) => ({ autoFrame, places, user: at(lng) }));
  // The first frame adds 22% of 0.1° on each side and reaches from 7.978 to 8.122, so 8.12 still
  // fits and 8.13 doesn't.
  expect(frames([...walk, { ...walk[2], isNew: true }])).toEqual([
    [8.05, 0.144, 0],
    null,
    [8.065, 0.1872, 700],
    [8.065, 0.1872, 700],
  ]);
});
