/*
 * Checks the word and clock hour of an angle, above all at the borders: 45° is still ahead, 46° is
 * right, and -90° counts as 270°.
 */
import { expect, test } from "vitest";
import { directionAt } from "./direction";

test.each([
  [0, "ahead", 12],
  [345, "ahead", 12],
  [15, "ahead", 1],
  [45, "ahead", 2],
  [46, "right", 2],
  [135, "right", 5],
  [180, "behind", 6],
  [225, "behind", 8],
  [300, "left", 10],
  [315, "left", 11],
  [-90, "left", 9],
  [720, "ahead", 12],
])("something at %d° lies %s, at %d o'clock", (relativeDeg, token, clockHour) => {
  expect(directionAt(relativeDeg)).toEqual({ token, clockHour });
});
