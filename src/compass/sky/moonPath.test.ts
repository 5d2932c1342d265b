/*
 * Compares whole outlines: with a radius of 10, fractions of 0.25 and 0.75 both give an inner edge
 * 5 wide, and only its sweep flag tells crescent from gibbous.
 */
import { expect, test } from "vitest";
import { litMoon } from "./moonPath";

test.each([
  ["a waxing crescent, lit on the right", 0.25, true, "M0 -10A10 10 0 0 1 0 10A5 10 0 0 0 0 -10Z"],
  ["a waxing gibbous moon", 0.75, true, "M0 -10A10 10 0 0 1 0 10A5 10 0 0 1 0 -10Z"],
  ["a waning crescent, lit on the left", 0.25, false, "M0 -10A10 10 0 0 0 0 10A5 10 0 0 1 0 -10Z"],
  ["a full moon", 0.99, true, "full"],
  ["a new moon", 0.01, false, "new"],
])("%s", (_, illumination, waxing, lit) => {
  expect(litMoon(10, illumination, waxing)).toBe(lit);
});
