/*
 * Checks the distances and targets derived from a position matched onto a straight trail of 200 m,
 * and the switch between following and not following. The match comes from the real projection, so
 * these results depend on it too.
 */
import { expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import { projectOntoTrail } from "./trailMatching";
import { buildPathIndex } from "./trailPath";
import {
  distanceToDestination,
  fartherEndpoint,
  lookaheadTarget,
  nextFollowingState,
} from "./trailProjection";

const at = (eastM: number) => destinationPoint(47, 8, 90, eastM);

// The position matches 60 m along and 30 m off the trail: 30 + 140 = 170 m to the end, 30 + 60 =
// 90 m to the start.
test("the distance to each end, the farther end and the lookahead target", () => {
  const points = [at(0), at(100), at(200)];
  const pathIndex = buildPathIndex(points);
  const beside = destinationPoint(at(60).latitude, at(60).longitude, 0, 30);
  const match = projectOntoTrail(points, pathIndex, beside)!;
  expect(distanceToDestination(pathIndex, match, "end")).toBeCloseTo(170, 1);
  expect(distanceToDestination(pathIndex, match, "start")).toBeCloseTo(90, 1);
  expect(fartherEndpoint(pathIndex, match)).toBe("end");
  expect(lookaheadTarget(points, pathIndex, match, "end", 500)).toEqual(points[2]);
  expect(lookaheadTarget(points, pathIndex, match, "start", 60)!.longitude).toBeCloseTo(8, 6);
});

test.each([
  [false, 20, true],
  [true, 40, true],
  [false, 40, false],
  [true, 40.1, false],
])("following %s at %f m off the trail becomes %s", (following, crossTrackM, next) => {
  // With no exit distance given it is 2 * 20 = 40 m, and exactly 40 m still keeps the state.
  expect(nextFollowingState(following, crossTrackM, 20)).toBe(next);
});
