import { expect, test } from "vitest";
import { nextReadout, offCourseDeg, type Readout, wholeDegrees } from "./readout";

test.each<[string, Readout, number, number | null, Readout]>([
  ["no lock", "turnLeft", 20, null, "heading"],
  ["a fresh lock", "heading", 42.4, 42.4, "onCourse"],
  ["past north to the right", "heading", 365, 350, "turnLeft"],
  ["past north to the left", "heading", -5, 10, "turnRight"],
  ["a small drift", "onCourse", 12, 0, "onCourse"],
  ["a drift", "onCourse", 12.5, 0, "turnLeft"],
  ["not yet back", "turnLeft", 8.5, 0, "turnLeft"],
  ["back", "turnLeft", 8, 0, "onCourse"],
  ["far off", "turnLeft", 134.9, 0, "turnLeft"],
  ["the other way", "turnLeft", 135, 0, "turnAround"],
  ["right opposite", "onCourse", 180, 0, "turnAround"],
  ["turning around", "turnAround", 120, 0, "turnAround"],
  ["turned enough", "turnAround", -119.5, 0, "turnRight"],
])("%s", (_, now, headingDeg, lockedDeg, next) => {
  expect(nextReadout(now, headingDeg, lockedDeg)).toBe(next);
  expect(nextReadout(next, headingDeg, lockedDeg)).toBe(next);
});

test("headings are read the short way round and in whole degrees", () => {
  expect(offCourseDeg(-725 + 360, 350)).toBe(5);
  expect([359.6, -725, 42.4].map(wholeDegrees)).toEqual([0, 355, 42]);
});
