/*
 * Checks the order in which choices follow each other and the summary text for units. The summary
 * runs through the real translations.
 */
import { expect, test } from "vitest";
import { i18n } from "@/i18n";
import { HAPTIC_PROFILES, nextOf, unitsText } from "./choices";

test("a row goes round its choices", () => {
  expect(HAPTIC_PROFILES.map((profile) => nextOf(HAPTIC_PROFILES, profile))).toEqual([
    "textured",
    "off",
    "standard",
  ]);
  // A value missing from the list leads to the first choice.
  expect(nextOf(["auto", "metric"], "nautical")).toBe("auto");
});

test.each([
  ["imperial", "imperial", "Imperial (ft, mi)"],
  ["metric", "metric", "Metric (m, km)"],
  ["nautical", "metric", "Mixed (Distance=Nautical, Elevation=Metric)"],
  ["auto", "auto", /^Auto \(\w+, \w+\)$/],
] as const)("units %s and %s", (distance, elevation, text) => {
  // A string only has to occur in the result, while the pattern for auto covers the whole text and
  // leaves the units open.
  expect(unitsText(distance, elevation, i18n.t)).toMatch(text);
});
