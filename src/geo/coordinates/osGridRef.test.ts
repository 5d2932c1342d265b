/*
 * Checks grid references in both directions, against places and against squares with known
 * centres. Parsed positions are compared in metres by sending them back through the projection, so
 * those cases also depend on the round trip tested here.
 */
import { expect, test } from "vitest";
import { fromOsgbEastingNorthing, toOsgbEastingNorthing } from "./osgb";
import { formatOsGridRef, isInOsGridArea, parseOsGridRef } from "./osGridRef";

// NaN gives null because it fails every comparison with the extent of the grid.
test.each([
  ["Ben Nevis", 56.79685, -5.0036, "NN 16671 71281"],
  ["Lerwick", 60.1546, -1.1494, "HU 47323 41427"],
  ["Scilly", 49.9361, -6.3228, "SV 89924 12951"],
  ["Belfast", 54.5973, -5.9301, null],
  ["Dublin", 53.3498, -6.2603, null],
  ["Calais", 50.9513, 1.8587, null],
  ["Paris", 48.8566, 2.3522, null],
  ["St Helier", 49.1868, -2.1091, null],
  ["nowhere", NaN, NaN, null],
])("%s has the reference %s, %s: %s", (_, latitude, longitude, reference) => {
  expect(formatOsGridRef(latitude, longitude)).toBe(reference);
});

test("Dover is in Great Britain", () => {
  expect(isInOsGridArea(51.1279, 1.3134)).toBe(true);
});

test("grid references convert back to the same position", () => {
  const { easting, northing } = toOsgbEastingNorthing(54.5, -3.1);
  const { latitude, longitude } = fromOsgbEastingNorthing(easting, northing);
  expect(latitude).toBeCloseTo(54.5, 7);
  expect(longitude).toBeCloseTo(-3.1, 7);
});

// Three digits per axis mean units of 100 m: for "NN 166 712", 166.5 × 100 m added to the corner
// at 200,000 gives 216,650.
test.each([
  ["NN 166 712", 216_650, 771_250],
  ["meet at NN1667171281!", 216_671.5, 771_281.5],
  ["NN 16671 71281", 216_671.5, 771_281.5],
  ["TQ 00 00", 500_500, 100_500],
  ["HP 5010", 450_500, 1_210_500],
])("%s is the centre of its square", (text, easting, northing) => {
  const { latitude, longitude } = parseOsGridRef(text)!;
  const centre = toOsgbEastingNorthing(latitude, longitude);
  expect(centre.easting).toBeCloseTo(easting, 1);
  expect(centre.northing).toBeCloseTo(northing, 1);
});

// "NN 166 7128" has an odd number of digits, "NN 16 7128" has unequal halves, and "AA" and "BZ"
// lie west of the grid.
test.each([
  "",
  "NN 16 7128",
  "NN 166 7128",
  "nn 166 712",
  "XNN 166 712",
  "NN 166717 712812",
  "IA 166 712",
  "AA 166 712",
  "BZ 166 712",
  "32U NU 12345 67890",
])("%j is no valid reference", (text) => {
  expect(parseOsGridRef(text)).toBeNull();
});
