import { expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import { MOVING, nextStillness } from "./stationary";

test("a phone is stationary after 15 minutes within 120 m, until it moves or a boost begins", () => {
  let still = MOVING;
  /** A fix at this minute, this far from the start. Returns whether the phone is stationary. */
  function fix(minute: number, distanceM: number, accuracy = 10, isBoosted = false): boolean {
    const at = destinationPoint(46.56, 7.89, 90, distanceM);
    still = nextStillness(still, { ...at, accuracy }, isBoosted, (minute + 1) * 60_000);
    return still.isStationary;
  }
  expect([fix(0, 0), fix(14, 100), fix(15, 20)]).toEqual([false, false, true]);
  expect([fix(16, 150, 80), fix(44, 20), fix(45, 20), fix(46, 20)]).toEqual([
    true,
    true,
    false,
    true,
  ]);
  expect([fix(47, 200), fix(61, 200), fix(62, 200)]).toEqual([false, false, true]);
  // After a boost the 15 minutes start with the next move.
  expect([fix(63, 200, 10, true), fix(90, 200), fix(91, 400), fix(106, 400)]).toEqual([
    false,
    false,
    false,
    true,
  ]);
});
