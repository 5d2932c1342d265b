/*
 * Places fixes at a given distance beside a straight route and checks whether they snap. The
 * limits depend on the vehicle and on whether it was snapped before, and a fast, accurate course
 * against the route overrides them.
 */
import { expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import { buildPathIndex } from "@/geo/trail/trailPath";
import { nextRouteSnap, ROUTE_SNAP_IDLE, routeBearingAt, type VehicleMode } from "./routeSnap";

/** A kilometre to the east. */
const points = [destinationPoint(47, 8, 90, 0), destinationPoint(47, 8, 90, 1000)];
const pathIndex = buildPathIndex(points);

interface Case {
  mode: VehicleMode;
  offM: number;
  /**
   * Selects the wider limit for staying snapped: 22 m instead of 12 for cycling, 35 instead of 20
   * for driving.
   */
  wasSnapped?: boolean;
  speed?: number;
  course?: number;
  courseAccuracy?: number;
  snaps: boolean;
}

// A veto needs all its conditions: 3.9 m/s is too slow, an accuracy of 21 too poor, and course 149
// is only 59 degrees off the route's 90, where more than 60 is needed.
test.each<Case>([
  { mode: "cycling", offM: 11.9, snaps: true },
  { mode: "cycling", offM: 15, snaps: false },
  { mode: "cycling", offM: 21.9, wasSnapped: true, snaps: true },
  { mode: "cycling", offM: 22.1, wasSnapped: true, snaps: false },
  { mode: "driving", offM: 19.9, snaps: true },
  { mode: "driving", offM: 34.9, wasSnapped: true, snaps: true },
  // A course against the route counts if it is fast and accurate enough.
  { mode: "driving", offM: 0, speed: 10, course: 270, courseAccuracy: 5, snaps: false },
  { mode: "driving", offM: 0, speed: 3.9, course: 270, courseAccuracy: 5, snaps: true },
  { mode: "driving", offM: 0, speed: 10, course: 270, courseAccuracy: 21, snaps: true },
  { mode: "driving", offM: 0, speed: 10, course: 149, snaps: true },
])("%j", ({ mode, offM, wasSnapped = false, snaps, speed = 0, course, courseAccuracy }) => {
  const middle = destinationPoint(47, 8, 90, 500);
  // Due north of an eastward route, so offM is the distance from the route.
  const at = destinationPoint(middle.latitude, middle.longitude, 0, offM);
  const fix = { ...at, accuracy: 5, speed, course, courseAccuracy };
  const before = { ...ROUTE_SNAP_IDLE, snapped: wasSnapped };
  const { state, point } = nextRouteSnap(points, pathIndex, "end", fix, before, mode);
  // The point must be null whenever the state isn't snapped, so both are compared with the same
  // expectation.
  expect([state.snapped, point !== null]).toEqual([snaps, snaps]);
});

// At 1000 m the point ahead would lie at 1020 m, past the end. The bearing exists only because a
// point is still found there, with the one 5 m behind setting the direction.
test("the route has a bearing up to its very end", () => {
  expect(routeBearingAt(points, pathIndex, 1000, "end")).toBeCloseTo(90, 0);
  expect(routeBearingAt(points, pathIndex, 0, "start")).toBeCloseTo(270, 0);
});
