/*
 * Checks both zones around their limits, once for a heading that was outside before and once for
 * one that was inside.
 */
import { expect, test } from "vitest";
import { isNearNorth, isOnCardinal } from "./headingZones";

test("north counts from inside 3° until outside 3°, whatever full turns the heading has made", () => {
  expect([357, 357.5, 2.9, -725].map((deg) => isNearNorth(false, deg))).toEqual([
    false,
    true,
    true,
    false,
  ]);
  expect([3, 3.1, 717].map((deg) => isNearNorth(true, deg))).toEqual([true, false, true]);
});

test("a cardinal point counts from inside 2° until 6° away", () => {
  // 88.1 is 1.9° from east and enters; 88 is exactly 2° away and doesn't.
  expect([88.1, 88, 181.9, 45].map((deg) => isOnCardinal(false, deg))).toEqual([
    true,
    false,
    true,
    false,
  ]);
  expect([95.9, 96, 354.1].map((deg) => isOnCardinal(true, deg))).toEqual([true, false, true]);
});
