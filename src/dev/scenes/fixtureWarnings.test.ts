/*
 * Checks which warnings appear, and in which order, for combinations of a fixture's wish and the
 * two settings.
 */
import { expect, test } from "vitest";
import type { ScreenshotFixture } from "@/store/staged";
import { screenshotFixtureWarnings } from "./fixtureWarnings";

test.each([
  [undefined, true, false, []],
  [false, false, false, []],
  [false, true, false, [/is ON/]],
  [true, false, false, [/is OFF/]],
  [false, true, true, [/^Force ETA/, /is ON/]],
])(
  "warnings: fixture wants precise distances %s, setting is %s",
  (preciseDistances, precise, forced, expected) => {
    // The cast is enough because the function reads nothing but `requires`.
    const fixture = { requires: { preciseDistances } } as ScreenshotFixture;
    const warnings = screenshotFixtureWarnings(fixture, precise, forced);
    // Comparing whole arrays also catches an extra warning.
    expect(warnings).toEqual(expected.map((text) => expect.stringMatching(text)));
  },
);
