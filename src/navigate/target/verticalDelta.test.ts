/*
 * Runs `verticalDelta` for a user at 500 m and 1000 hPa against targets that differ in altitude,
 * pressure and age.
 */
import { expect, test } from "vitest";
import { verticalDelta } from "./verticalDelta";

const HOUR_MS = 3600_000;
const target = { id: "t", name: "", latitude: 0, longitude: 0, category: "x", photoUri: null };

/** Air pressure at a place this much higher than one with 1000 hPa. */
const pressureAbove = (metres: number) => 1000 - (metres * 5.255 * 1013.25) / 44330;

// An altitude of 488 gives -12 m and wins over the pressure, which says 7 m above. At 502 the
// difference is within 5 m, so the pressure decides, and 2.9 m is too little to count.
test.each([
  ["far below", { altitudeMsl: 488 }, 7, "meters -12"],
  ["on the same ground, two floors up", { altitudeMsl: 502 }, 7, "levels 2"],
  ["one floor down", { altitudeMsl: 500 }, -4, "levels -1"],
  ["on the same floor", { altitudeMsl: 502 }, 2.9, null],
  ["higher by its pressure alone", {}, 7, "meters 7"],
  ["with an old pressure reading and no altitude", { createdAt: 7 * HOUR_MS }, 7, null],
])("a target %s", (_, pin, aboveM, expected) => {
  // `pin` is spread last, so that a row can override the defaults. The reading is normally 20 - 10
  // = 10 hours old; with `createdAt` at 7 hours it is 13, past the limit of 12.
  const delta = verticalDelta(
    { ...target, createdAt: 10 * HOUR_MS, pressureAtSave: pressureAbove(aboveM), ...pin },
    { altitudeMsl: 500, pressureHpa: 1000, nowMs: 20 * HOUR_MS },
  );
  const amount = delta?.kind === "levels" ? delta.levels : Math.round(delta?.magnitudeMeters ?? 0);
  expect(delta && `${delta.kind} ${amount}`).toBe(expected);
});
