import { expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import { MOVING, nextStillness } from "./stationary";

test("a phone is stationary after 15 minutes within 120 m, until it moves or a boost begins", () => {
  let still = MOVING;
  /** Minutes since the start, metres from there, accuracy. */
  function see(minute: number, awayM: number, accuracy = 10, isBoosted = false): boolean {
    const at = destinationPoint(46.56, 7.89, 90, awayM);
    still = nextStillness(still, { ...at, accuracy }, isBoosted, (minute + 1) * 60_000);
    return still.isStationary;
  }
  expect([see(0, 0), see(14, 100), see(15, 20)]).toEqual([false, false, true]);
  expect([see(16, 150, 80), see(44, 20), see(45, 20), see(46, 20)]).toEqual([
    true,
    true,
    false,
    true,
  ]);
  expect([see(47, 200), see(61, 200), see(62, 200)]).toEqual([false, false, true]);
  // After a boost the stillness clock starts with the next move.
  expect([see(63, 200, 10, true), see(90, 200), see(91, 400), see(106, 400)]).toEqual([
    false,
    false,
    false,
    true,
  ]);
});
