/*
 * Checks the text that distances, heights, accuracies, wind speeds and durations become in the
 * metric, imperial and nautical systems. The formatters read the language and the distance
 * precision from module-wide state when they are called, so a test that changes either would
 * affect the next one if the hook did not put both back. The tables favour values on both sides of
 * a threshold, where rounding and the choice of unit could disagree.
 */
import { afterEach, describe, expect, test, vi } from "vitest";
import { applyLanguageOverride, i18n } from "@/i18n";
import {
  formatAccuracy,
  formatDistance,
  formatDistanceParts,
  formatDurationSeconds,
  formatElevation,
  formatWindSpeed,
  setDistancePrecision,
  temperatureExample,
  unitExample,
} from "./format";

afterEach(() => {
  setDistancePrecision(false);
  applyLanguageOverride("en");
});

// The unit is chosen before rounding: 99.5 m is 0.0995 km, below 0.1, so it stays in metres and
// then rounds to 100 m. In the same way 9960 m is 9.96 km, below 10, so it keeps its decimal and
// reads 10.0 km.
test.each([
  [99.4, "metric", "99 m"],
  [99.5, "metric", "100 m"],
  [100, "metric", "0.1 km"],
  [1000, "metric", "1.0 km"],
  [9940, "metric", "9.9 km"],
  [9960, "metric", "10.0 km"],
  [10_000, "metric", "10 km"],
  [1_234_567, "metric", "1,235 km"],
  [100, "imperial", "328 ft"],
  [160.9344, "imperial", "0.1 mi"],
  [16_093.44, "imperial", "10 mi"],
  [185, "nautical", "185 m"],
  [185.2, "nautical", "0.1 NM"],
  [1852, "nautical", "1.0 NM"],
  [NaN, "metric", "— km"],
] as const)("%f m in %s is %s", (metres, system, text) => {
  expect(formatDistance(metres, system)).toBe(text);
});

test("precise distances stay in the small unit", () => {
  expect(formatDistance(1234, "metric", true)).toBe("1,234 m");
  expect(formatDistance(1234, "imperial", true)).toBe("4,049 ft");
  expect(formatDistance(1234, "nautical", true)).toBe("1,234 m");
  // The fourth argument keeps one decimal from 10 upwards, where 12.345 km would otherwise read
  // 12.
  expect(formatDistanceParts(12_345, "metric", false, true)).toEqual({ value: "12.3", unit: "km" });
});

test("by default, distances have the precision of the settings", () => {
  setDistancePrecision(true);
  expect(formatDistance(1234, "metric")).toBe("1,234 m");
  expect(formatDistance(1234, "metric", false)).toBe("1.2 km");
});

test("separators follow the language, digits stay Latin", async () => {
  const speak = async (code: string) => {
    applyLanguageOverride(code);
    // The language may change only after the call has returned; without this wait the number could
    // still get the separators of the previous language.
    await vi.waitFor(() => expect(i18n.language).toBe(code));
  };
  await speak("de");
  expect(formatDistanceParts(1500, "metric").value).toBe("1,5");
  await speak("ar");
  expect(formatDistanceParts(1500, "metric").value).toMatch(/^1[.,]5$/);
});

describe("plain numbers", () => {
  // These calls run while the tests are being collected, before any test or hook. Imperial heights
  // go to the nearest 5 ft: -10 m is -32.8 ft, which becomes -35.
  test.each([
    [formatElevation(100, "imperial"), "330 ft"],
    [formatElevation(-10, "imperial"), "-35 ft"],
    [formatElevation(8848, "metric"), "8848 m"],
    [formatElevation(-0.4, "nautical"), "0 m"],
    [formatAccuracy(4.6, "metric"), "±5 m"],
    [formatAccuracy(10, "imperial"), "±33 ft"],
    [formatWindSpeed(10, "metric", i18n.t), "10 km/h"],
    [formatWindSpeed(10, "imperial", i18n.t), "6 mph"],
    [formatWindSpeed(10, "nautical", i18n.t), "5 kn"],
    [unitExample("metric", "distance"), "m, km"],
    [unitExample("nautical", "distance"), "m, NM"],
    [unitExample("imperial", "elevation"), "ft"],
    [temperatureExample("fahrenheit"), "°F"],
  ])("%s", (text, expected) => {
    expect(text).toBe(expected);
  });
});

// Anything below 60 s is caught before rounding, negative values included. After that the minutes
// are rounded before hours are split off, so 3570 s is 59.5 min, rounds to 60 and reads 1 h.
test.each([
  [-5, "< 1 min"],
  [59, "< 1 min"],
  [89, "1 min"],
  [90, "2 min"],
  [3569, "59 min"],
  [3570, "1 h"],
  [5400, "1h 30m"],
  [Infinity, "—"],
])("%f s is %s", (seconds, text) => {
  expect(formatDurationSeconds(seconds, i18n.t)).toBe(text);
});
