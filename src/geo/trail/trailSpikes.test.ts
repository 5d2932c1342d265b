/*
 * Checks which recorded points the spike filter drops, first on a walk north with single points
 * thrown sideways, then on jumps of kilometres written as text. Kept points must come back in
 * their order, and the expected lists are cut from the same input.
 */
import { expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import type { TrailPoint } from "@/geo/types";
import { filterTrailSpikes } from "./trailSpikes";

/**
 * A hop must exceed three intervals, here 15 m, before a point can count as a single spike.
 */
const INTERVAL_M = 5;

/** A straight walk north, one point every 5 m; offsets throw single points to the east. */
function walk(secondsPerPoint: number, offsetsM: Record<number, number> = {}): TrailPoint[] {
  return Array.from({ length: 8 }, (_, i) => {
    const onTrack = destinationPoint(47, 8, 0, i * 5);
    const { latitude, longitude } = onTrack;
    return {
      ...destinationPoint(latitude, longitude, 90, offsetsM[i] ?? 0),
      t: i * secondsPerPoint * 1000,
      accuracy: 5,
    };
  });
}

// About 100 m each way in 1 s is far above 15 m/s, and the neighbours are only 10 m apart, less
// than a quarter of the 200 m detour.
test("a single point far off the track is dropped if the speed is impossible", () => {
  const points = walk(1, { 3: 100 });
  expect(filterTrailSpikes(points, INTERVAL_M)).toEqual(points.filter((_, i) => i !== 3));
});

// At 20 s per point the same detour takes about 5 m/s. In the second walk the track stays 200 m
// east, so point 3 lies on the way there.
test("a detour at walking speed is kept, and so is a fast hop without return", () => {
  const slow = walk(20, { 3: 100 });
  expect(filterTrailSpikes(slow, INTERVAL_M)).toEqual(slow);
  const moved = walk(1, { 3: 100, 4: 200, 5: 200, 6: 200, 7: 200 });
  expect(filterTrailSpikes(moved, INTERVAL_M)).toEqual(moved);
});

test("without times only the shape decides, and the last point is kept", () => {
  const untimed = walk(1, { 3: 100, 7: 200 }).map((point) => ({ ...point, t: NaN }));
  expect(filterTrailSpikes(untimed, INTERVAL_M)).toEqual(untimed.filter((_, i) => i !== 3));
});

// The last hop is about 100 m/s. Fewer than three points are returned as the same array, even at
// that speed.
test("a last point at an impossible speed is dropped", () => {
  const points = walk(2, { 7: 200 });
  expect(filterTrailSpikes(points, INTERVAL_M)).toEqual(points.slice(0, 7));
  const two = points.slice(6);
  expect(filterTrailSpikes(two, INTERVAL_M)).toBe(two);
});

// "12000@5" is a point 12,000 m east of the start, recorded after 5 s. Points in brackets are dropped.
test.each([
  ["the points between a jump and the jump back", "0@0 5@4 [12000@5 12005@9 12000@13] 10@14"],
  ["a slower way back, after a long time", "0@0 5@4 [12000@5 12005@9] 700@999 705@1003"],
  ["a slower way there", "0@0 5@4 [12000@999 12005@1003] 700@1004 705@1008"],
  ["a detour whose last point is nearer", "0@0 5@4 [12000@5 12005@9 2000@13] 10@14 15@18"],
  ["one point after a tunnel", "0@0 5@4 1000@604 1005@608 [0@609] 1010@612 1015@616"],
  ["no journey there and back", "0@0 5@4 12000@60 12005@64 10@120 15@124"],
  ["no long walk between wrong positions", "12000@0 12005@4 0@5 5@610 12000@611 12005@615"],
  ["no walk that is most of the trail", "12000@0 0@1 5@5 10@9 15@13 12000@14 12005@18"],
])("jumps: %s", (_, text) => {
  // The brackets only mark the expectation, so the filter gets every point, the wrong ones
  // included.
  const places = text.replace(/[[\]]/g, "").split(" ");
  const points = places.map((place): TrailPoint => {
    const [eastM = 0, seconds = 0] = place.split("@").map(Number);
    return { ...destinationPoint(47, 8, 90, eastM), t: seconds * 1000, accuracy: 5 };
  });
  // The lookup goes by object identity, which works because the filter passes on the original
  // points without copying them.
  const kept = filterTrailSpikes(points, INTERVAL_M).map((point) => places[points.indexOf(point)]);
  expect(kept.join(" ")).toBe(text.replace(/\[.*\] /, ""));
});
