import { expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import { projectOntoTrail } from "@/geo/trail/trailMatching";
import { buildPathIndex } from "@/geo/trail/trailPath";
import { routeBearingAt, snapToRoute, type VehicleMode } from "./routeSnap";

/** A kilometre to the east. */
const points = [destinationPoint(47, 8, 90, 0), destinationPoint(47, 8, 90, 1000)];
const line = { points, pathIndex: buildPathIndex(points), dest: "end" } as const;

interface Case {
  mode: VehicleMode;
  offM: number;
  wasSnapped?: boolean;
  speed?: number;
  course?: number;
  courseAccuracy?: number;
  snaps: boolean;
}

test.each<Case>([
  { mode: "cycling", offM: 11.9, snaps: true },
  { mode: "cycling", offM: 15, snaps: false },
  { mode: "cycling", offM: 21.9, wasSnapped: true, snaps: true },
  { mode: "cycling", offM: 22.1, wasSnapped: true, snaps: false },
  { mode: "driving", offM: 19.9, snaps: true },
  { mode: "driving", offM: 34.9, wasSnapped: true, snaps: true },
  // Against the line, at a speed that tells.
  { mode: "driving", offM: 0, speed: 10, course: 270, courseAccuracy: 5, snaps: false },
  { mode: "driving", offM: 0, speed: 3.9, course: 270, courseAccuracy: 5, snaps: true },
  { mode: "driving", offM: 0, speed: 10, course: 270, courseAccuracy: 21, snaps: true },
  { mode: "driving", offM: 0, speed: 10, course: 149, snaps: true },
])("%j", ({ mode, offM, wasSnapped = false, snaps, speed = 0, course, courseAccuracy }) => {
  const middle = destinationPoint(47, 8, 90, 500);
  const at = destinationPoint(middle.latitude, middle.longitude, 0, offM);
  const match = projectOntoTrail(line.points, line.pathIndex, at);
  const snap = snapToRoute(line, match, { speed, course, courseAccuracy }, wasSnapped, mode);
  expect(snap !== null).toBe(snaps);
});

test("the line's bearing holds to its very end", () => {
  expect(routeBearingAt(line, 1000)).toBeCloseTo(90, 0);
  expect(routeBearingAt({ ...line, dest: "start" }, 0)).toBeCloseTo(270, 0);
});
