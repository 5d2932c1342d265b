/*
 * Checks the steps between the readout's states, and how angles beyond a full turn are read.
 */
import { expect, test } from "vitest";
import { nextReadout, offCourseDeg, type ReadoutState, STATE, wholeDegrees } from "./readout";

// Entering and leaving a state have different limits, so that a heading near one doesn't flicker:
// on course lasts up to 12° but returns only at 8°, and turning around starts at 135° but still
// holds at 120°.
test.each<[string, ReadoutState, number, number | null, ReadoutState]>([
  ["no lock", STATE.TURN_LEFT, 20, null, STATE.UNLOCKED],
  ["a fresh lock", STATE.UNLOCKED, 42.4, 42.4, STATE.ON_COURSE],
  ["past north to the right", STATE.UNLOCKED, 365, 350, STATE.TURN_LEFT],
  ["past north to the left", STATE.UNLOCKED, -5, 10, STATE.TURN_RIGHT],
  ["a small drift", STATE.ON_COURSE, 12, 0, STATE.ON_COURSE],
  ["a drift", STATE.ON_COURSE, 12.5, 0, STATE.TURN_LEFT],
  ["not yet back", STATE.TURN_LEFT, 8.5, 0, STATE.TURN_LEFT],
  ["back", STATE.TURN_LEFT, 8, 0, STATE.ON_COURSE],
  ["far off", STATE.TURN_LEFT, 134.9, 0, STATE.TURN_LEFT],
  ["the other way", STATE.TURN_LEFT, 135, 0, STATE.TURN_AROUND],
  ["right opposite", STATE.ON_COURSE, 180, 0, STATE.TURN_AROUND],
  ["turning around", STATE.TURN_AROUND, 120, 0, STATE.TURN_AROUND],
  ["turned enough", STATE.TURN_AROUND, -119.5, 0, STATE.TURN_RIGHT],
])("%s", (_, now, headingDeg, lockedDeg, next) => {
  expect(nextReadout(now, headingDeg, lockedDeg)).toBe(next);
  // Repeating the same input must not change the state again.
  expect(nextReadout(next, headingDeg, lockedDeg)).toBe(next);
});

test("headings are read the short way round and in whole degrees", () => {
  // -365 is the same direction as 355, thus 5° to the right of 350.
  expect(offCourseDeg(-725 + 360, 350)).toBe(5);
  expect([359.6, -725, 42.4].map(wholeDegrees)).toEqual([0, 355, 42]);
});
