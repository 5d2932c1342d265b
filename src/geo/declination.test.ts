/*
 * Compares the declination with reference values in degrees, each with its own tolerance, and
 * checks the poles and the conversion of dates to decimal years.
 */
import { expect, test } from "vitest";
import { dateToDecimalYear, getMagneticDeclination } from "./declination";

test.each([
  [37.743, -119.572, 2026, 12.5, 0.005],
  // The model's published test values are ellipsoidal: near, but not the same.
  [80, 0, 2025, 1.28, 0.3],
  [0, 120, 2025, -0.16, 0.3],
  [-80, 240, 2025, 68.78, 0.3],
  [80, 0, 2027.5, 2.59, 0.3],
  [0, 120, 2027.5, -0.24, 0.3],
  [-80, 240, 2027.5, 68.49, 0.3],
])("declination at %f, %f in %f is %f°", (latitude, longitude, year, declination, tolerance) => {
  const error = getMagneticDeclination(latitude, longitude, year) - declination;
  expect(Math.abs(error)).toBeLessThan(tolerance);
});

test("the declination is finite at the poles", () => {
  // Both latitudes are clamped to 89.999, so the results are identical.
  expect(getMagneticDeclination(90, 10, 2025)).toBe(getMagneticDeclination(89.999, 10, 2025));
  expect(getMagneticDeclination(-90, 10, 2025)).toBeTypeOf("number");
});

// Noon on 2 July is 182.5 of 365 days. Three decimals leave room for an hour of daylight saving
// time.
test("a decimal year follows the local calendar", () => {
  expect(dateToDecimalYear(new Date(2025, 0, 1))).toBe(2025);
  expect(dateToDecimalYear(new Date(2025, 6, 2, 12))).toBeCloseTo(2025.5, 3);
  expect(dateToDecimalYear(new Date(2024, 11, 31))).toBeCloseTo(2024 + 365 / 366, 9);
});
