/*
 * Checks the text and colour of the debug panel's lines in the three unit systems. `lines`
 * flattens columns and blocks into strings such as "Fix rate: 1.2s #0f0", so a test can look for
 * single lines wherever they stand.
 */
import { expect, test } from "vitest";
import type { UnitSystem } from "@/geo/types";
import { unitFormats } from "@/geo/unitFormats";
import type { NavDebugState } from "@/navigate/guidance/navDebug";
import { debugColumns } from "./debugLines";

const STATE: NavDebugState = {
  gpsAccuracy: 5,
  poorSignal: false,
  gpsSpeed: 10,
  gpsTimestamp: 10_000,
  gpsFixIntervalMs: 1240,
  gpsAltitude: 1000,
  gpsAltitudeAccuracy: 4,
  gpsMocked: false,
  userLat: 46.56,
  userLng: 7.89,
  pinLat: 46.5,
  pinLng: 7.9,
  headingSource: "none",
  magHeading: null,
  trueHeading: null,
  filteredHeading: null,
  headingAccuracyLevel: null,
  bearing: 12.34,
  arrowAngle: null,
  distMeters: 52,
};

/**
 * By default the clock is 2900 ms past the fix in `STATE`, which is rounded down to "2s ago".
 */
function lines(more: Partial<NavDebugState>, system: UnitSystem = "metric", nowMs = 12_900) {
  const units = unitFormats({ system, elevationSystem: system, precise: true, language: "en" });
  const blocks = debugColumns({ ...STATE, ...more }, units, nowMs).flat();
  return blocks.flatMap((block) => block.lines.map(({ text, color }) => `${text} ${color}`));
}

test("the values have their units, and colours by quality", () => {
  expect(lines({})).toEqual(
    expect.arrayContaining([
      "Speed: 36.0 km/h #0f0",
      "Signal: OK (±5 m) #0f0",
      "Last fix: 2s ago #0f0",
      "Fix rate: 1.2s #0f0",
      "46.560000, 7.890000 #0f0",
      "True: n/a #0f0",
      "Accuracy: ? #888",
      "Bearing: 12.3° #0f0",
      "Arrow: n/a #0f0",
    ]),
  );
  // Altitudes stay in metres.
  expect(lines({}, "nautical")).toEqual(
    expect.arrayContaining(["Speed: 19.4 kn #0f0", "Alt: 1000m ±4m #0f0"]),
  );
  // Only the imperial system converts altitudes: 1000 m become 3281 ft, and the error of 4 m
  // becomes 13 ft.
  expect(lines({}, "imperial")).toEqual(
    expect.arrayContaining(["Speed: 22.4 mph #0f0", "Alt: 3281ft ±13ft #0f0"]),
  );
  // At 16 000 the fix is 6 s old, just over the limit of 5 s, so its line turns red.
  expect(lines({ gpsMocked: true, gpsAccuracy: null, poorSignal: true }, "metric", 16_000)).toEqual(
    expect.arrayContaining([
      "Signal: POOR (?) #f66",
      "Last fix: 6s ago #f66",
      "⚠ MOCK LOCATION #ff0",
    ]),
  );
});
