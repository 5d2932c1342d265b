/*
 * Checks the subtitle for equal, mixed and automatic unit systems. The automatic case matches a
 * pattern, so it doesn't depend on the resolved system.
 */
import { expect, test } from "vitest";
import { i18n } from "@/i18n";
import { unitsText } from "./units";

test.each([
  ["imperial", "imperial", "Imperial (ft, mi)"],
  ["metric", "metric", "Metric (m, km)"],
  ["nautical", "metric", "Mixed (Distance=Nautical, Elevation=Metric)"],
  ["auto", "auto", /^Auto \(\w+, \w+\)$/],
] as const)("units %s and %s", (unitSystem, elevationUnitSystem, text) => {
  expect(unitsText({ unitSystem, elevationUnitSystem }, i18n.t)).toMatch(text);
});
