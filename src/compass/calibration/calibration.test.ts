/*
 * Checks the dome's geometry and the verdict without a device. Orientations are built from a
 * heading and an angle of raise, then go through the same conversion from a quaternion that live
 * samples take, so the dot lookup is tested together with it.
 */
import { expect, test } from "vitest";
import { RAD_PER_DEG } from "@/geo/geodesy";
import { attitudeFromAngles } from "@/platform/rotation/attitude";
import { CELL_COUNT, CELLS, cellAt, domePoint, isSlow, pointingOf } from "./domeGeometry";
import { judge, shownAccuracy } from "./verdict";

/** Orientation of a phone with this heading, and its top edge raised this far from lying flat. */
function held(headingDeg: number, raisedDeg: number) {
  // Raising counts from lying flat, whereas the tilt of a pointing counts from upright: raised by
  // 30 gives a tilt of 60, and raised by 97 gives -7.
  const attitude = attitudeFromAngles(-headingDeg * RAD_PER_DEG, raisedDeg * RAD_PER_DEG, 0, 0);
  return pointingOf(attitude.qx, attitude.qy, attitude.qz, attitude.qw);
}

// The rings start at cells 0, 10, 22 and 36. At heading 15, raised by 14, the tilt is 76: cell 0
// is off by 14 + 15 = 29, cell 10 by 16 + 0 = 16, so 10 wins. A flat phone at heading 18 is 18
// from both neighbours, beyond the tolerance of 16.
test.each([
  ["flat", 0, 0, 0],
  ["flat, halfway between two dots of its ring", 18, 0, null],
  ["raised a little: the nearer of two rings", 15, 14, 10],
  ["raised by a third", 45, 30, 11],
  ["raised by two thirds", 0, 58, 22],
  ["quite upright", 34, 90, 37],
  ["upright, halfway between two dots: the first", 22.5, 82, 36],
  ["leaning over, its screen looks down a little", 34, 97, 37],
  ["above the head", 34, 120, null],
])("the dot for a phone held %s", (_, headingDeg, raisedDeg, cell) => {
  expect(cellAt(held(headingDeg, raisedDeg))).toBe(cell);
});

test("slow turns light every dot, also through north; a fast one none", () => {
  const lit = new Set<number>();
  for (const raisedDeg of [0, 30, 58, 85]) {
    // One full circle that starts at 350, so it passes north early on. Steps of 3 stay below the
    // limit of 4 degrees; the steps of 5 further down exceed it.
    for (let headingDeg = 350; headingDeg < 710; headingDeg += 3) {
      expect(isSlow(held(headingDeg, raisedDeg), held(headingDeg + 3, raisedDeg))).toBe(true);
      const cell = cellAt(held(headingDeg, raisedDeg));
      if (cell !== null) lit.add(cell);
    }
  }
  expect(lit.size).toBe(CELL_COUNT);
  expect(isSlow(held(10, 30), held(15, 30))).toBe(false);
  expect(isSlow(held(10, 30), held(10, 35))).toBe(false);
});

test("the dome has north at the top, and upright phones at the edge", () => {
  expect(CELL_COUNT).toBe(52);
  expect(CELLS[0]).toMatchObject({ x: 142, y: 100 });
  // A tilt below 0 is clamped to the edge: 142 + 126 = 268.
  expect(domePoint({ tiltDeg: -20, headingDeg: 90 }).x).toBeCloseTo(268);
});

test.each([
  ["dots are missing", false, 3, false, "playing"],
  ["the sensor is good", true, 2, false, "calibrated"],
  ["the sensor is not good yet", true, 1, false, "keepGoing"],
  ["a magnet is near, whatever the sensor says", true, 3, true, "nearMetal"],
  ["the device doesn't tell how good it is", true, null, false, "covered"],
])("the result when %s", (_, isAllLit, told, isNearMetal, verdict) => {
  expect(judge(isAllLit, shownAccuracy(told, isNearMetal), isNearMetal)).toBe(verdict);
});
