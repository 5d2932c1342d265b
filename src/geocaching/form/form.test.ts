/*
 * Checks how a radius is matched to a slider step and how saved filters turn into a query.
 */
import { expect, test } from "vitest";
import type { UnitSystem } from "@/geo/types";
import { nearestRadiusStepIndex } from "@/geocaching/model/radius";
import { queryAround } from "./queryAround";

// 7.5 km is 2.5 km from both 5 and 10, and the lower step wins. 50 km exceeds the longest nautical
// step, about 46.3 km, so the last index is expected.
test.each([
  [10, "imperial", 3],
  [50, "nautical", 7],
  [7.5, "metric", 2],
  [0, "metric", 0],
] satisfies [number, UnitSystem, number][])("%d km in %s is step %d", (km, system, index) => {
  expect(nearestRadiusStepIndex(km, system)).toBe(index);
});

test("a search uses the filters of the form", () => {
  const prefs = {
    radiusKm: 10,
    types: ["letterbox", "multi"],
    sizes: ["unknown"],
    difficultyMax: 3,
    terrainMax: 5,
    excludeFound: false,
  };
  // One degree past the date line; wrapping turns 181 into -179.
  const beyondDateLine = { latitude: 1, longitude: 181 };
  const query = queryAround(beyondDateLine, prefs, 50);
  expect(query).toMatchObject({
    center: { latitude: 1, longitude: -179 },
    radiusKm: 10,
    options: { types: ["multi"], sizes: [], difficultyMax: 3, terrainMax: 5 },
  });
  expect(queryAround(beyondDateLine, prefs, 8).radiusKm).toBe(8);
});
