/*
 * Checks the distance table of a trail and the points looked up from it. The shared trail runs 300
 * m east and 200 m north with its corner recorded twice, so one segment has no length; a second
 * trail crosses the 180° meridian.
 */
import { expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import { buildPathIndex, pointAtDistance, trailLengthM } from "./trailPath";

const start = { latitude: 47, longitude: 8, t: 1, accuracy: 4 };
const corner = { ...destinationPoint(47, 8, 90, 300), t: 2, accuracy: 5 };
const end = { ...destinationPoint(corner.latitude, corner.longitude, 0, 200), t: 3, accuracy: 6 };
const trail = [start, corner, corner, end];

test("distances add up along a trail", () => {
  const { cumulative, totalM } = buildPathIndex(trail);
  [0, 300, 300, 500].forEach((metres, i) => expect(cumulative[i]).toBeCloseTo(metres, 6));
  // Exact equality holds because no point is marked as resumed, so both sums add the same hops in
  // the same order.
  expect(totalM).toBe(trailLengthM(trail));
  expect(buildPathIndex([])).toEqual({ cumulative: [], totalM: 0 });
  expect(buildPathIndex([start])).toEqual({ cumulative: [0], totalM: 0 });
});

test("a point at a distance is a full record at the ends, else a position only", () => {
  const index = buildPathIndex(trail);
  expect(pointAtDistance(trail, index, -5)).toEqual(start);
  expect(pointAtDistance(trail, index, 501)).toEqual(end);
  // 400 m lies 100 m into the last segment of 200 m, past the empty one, so the fraction is 0.5.
  const half = pointAtDistance(trail, index, 400)!;
  expect(Object.keys(half)).toEqual(["latitude", "longitude"]);
  expect(half.latitude).toBeCloseTo((corner.latitude + end.latitude) / 2, 7);
  expect(pointAtDistance([], buildPathIndex([]), 0)).toBeNull();
  expect(pointAtDistance(trail, index, NaN)).toBeNull();
});

test("a trail across 180° of longitude takes the short way", () => {
  const across = [
    { latitude: -17, longitude: 179.999 },
    { latitude: -17, longitude: -179.997 },
  ];
  const index = buildPathIndex(across);
  expect(pointAtDistance(across, index, index.totalM / 4)!.longitude).toBeCloseTo(180, 6);
  // Half of the 0.004° step gives 180.001°, which wraps to -179.999°.
  expect(pointAtDistance(across, index, index.totalM / 2)!.longitude).toBeCloseTo(-179.999, 6);
});
