/*
 * Checks that shortestWay bends over long distances and stays straight over short ones.
 */
import { expect, test } from "vitest";
import { distanceBetween } from "@/geo/geodesy";
import { shortestWay } from "./connector";

test("the line to a far pin leaves in the arrow's direction, not along the parallel", () => {
  const bern = { latitude: 46.9, longitude: 7.4 };
  const tokyo = { latitude: 35.7, longitude: 139.7 };
  const way = shortestWay(tokyo, bern);
  expect([way[0], way.at(-1)]).toEqual([tokyo, bern]);
  // The shortest way leads over the north of Siberia.
  expect(Math.max(...way.map(({ latitude }) => latitude))).toBeGreaterThan(65);
  // The slice shifts indices by one, so way[i] precedes place. The legs must add up to the direct
  // distance within half a metre.
  const lengthM = way.slice(1).reduce((sum, place, i) => sum + distanceBetween(way[i]!, place), 0);
  expect(lengthM).toBeCloseTo(distanceBetween(tokyo, bern), 0);

  // About 1.1 km, well under one leg, so no points are added between.
  const near = { latitude: 46.91, longitude: 7.4 };
  expect(shortestWay(near, bern)).toEqual([near, bern]);
});
