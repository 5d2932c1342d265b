/*
 * Guards the trail's repeatability: fixed random draws, the same walk shifted in time, and a
 * position beside the expected point.
 */
import { expect, test } from "vitest";
import { distanceBetween } from "@/geo/geodesy";
import { trailPointAtFraction, buildHeroTrail, makeRandom } from "./heroTrail";

const ORIGIN = { latitude: 37.7418, longitude: -119.6027 };

test("the random numbers are always the same", () => {
  const random = makeRandom();
  // Changing the generator or its seed breaks this and moves every point of the trail.
  const draws = [random(), random(), random()].map((draw) => Number(draw.toFixed(6)));
  expect(draws).toEqual([0.250977, 0.8959, 0.275085]);
});

test("the trail is a walk of 41 minutes, whatever its start time", () => {
  const trail = buildHeroTrail("pin", ORIGIN, 1_000_000);
  expect(trail.points).toHaveLength(251);
  expect((trail.endedAt - trail.startedAt) / 60_000).toBeCloseTo(41, 0);
  expect(trail.elevation!.lengthM).toBeGreaterThan(2500);
  const later = buildHeroTrail("pin", ORIGIN, 9_000_000);
  expect(later.points.map((point) => ({ ...point, t: point.t! - 8_000_000 }))).toEqual(
    trail.points,
  );
  // 0.68 × 250 steps is point 170, and an offset of 5 m and 6 m is √61 ≈ 7.8 m.
  expect(distanceBetween(trailPointAtFraction(trail, 0.68), trail.points[170]!)).toBeCloseTo(
    7.8,
    1,
  );
});
