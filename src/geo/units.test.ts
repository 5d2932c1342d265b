/*
 * Checks how unit settings are resolved from a simulated device locale, how speeds are converted,
 * and how compass pin ranges snap to the stops of a slider. The locale module is replaced by a
 * mock that reads a shared `device` object, which a test must fill before it resolves "auto".
 */
import { expect, test, vi } from "vitest";
import { applyLanguageOverride, i18n } from "@/i18n";
import type { DeviceLocale } from "@/platform/locale";
import {
  compassPinRangeFromIndex,
  compassPinRangeIndex,
  compassPinRangeMeters,
  compassPinRangeStopCount,
  compassPinRangeValueLabel,
  legacyCompassPinRangeM,
} from "./compassPinRange";
import { resolveTemperatureUnit, resolveUnitSystem, speedUnitInfo } from "./units";

/**
 * Vitest moves `vi.mock` above the imports, so the object that its factory uses has to be hoisted
 * as well.
 */
const device = vi.hoisted(() => ({ locales: [] as Partial<DeviceLocale>[] }));
// The list is read at call time, which lets each case put in another locale.
vi.mock("@/platform/locale", () => ({ getDeviceLocales: () => device.locales }));

// A measurement system beats the region: metric wins over US, while the missing temperature unit
// still falls back to US. Lower-case "mm" must match too.
test.each([
  [
    { measurementSystem: "uk", temperatureUnit: "celsius", regionCode: "GB" },
    "imperial",
    "celsius",
  ],
  [
    { measurementSystem: "metric", temperatureUnit: null, regionCode: "US" },
    "metric",
    "fahrenheit",
  ],
  [{ regionCode: "mm" }, "imperial", "celsius"],
  [{ regionCode: "CA" }, "metric", "celsius"],
  [{ regionCode: "KY" }, "metric", "fahrenheit"],
  [{ regionCode: null }, "metric", "celsius"],
  [undefined, "metric", "celsius"],
] as const)("a device with locale %j uses %s and %s", (locale, system, temperature) => {
  // Without a locale the list is empty, as on a device that reports none.
  device.locales = locale ? [locale] : [];
  expect(resolveUnitSystem("auto")).toBe(system);
  expect(resolveTemperatureUnit("auto")).toBe(temperature);
  expect(resolveUnitSystem("nautical")).toBe("nautical");
  expect(resolveTemperatureUnit("fahrenheit")).toBe("fahrenheit");
});

test.each([
  ["nautical", "perHour", "units.kn", 19.438],
  ["imperial", "perHour", "units.mph", 22.369],
  ["metric", "perHour", "units.kmh", 36],
  ["imperial", "perSecond", "units.fts", 32.808],
  ["nautical", "perSecond", "units.mps", 10],
] as const)("10 m/s, %s and %s, in %s: %f", (system, format, unitKey, speed) => {
  const info = speedUnitInfo(system, format);
  expect(info.unitKey).toBe(unitKey);
  expect(info.factor * 10).toBeCloseTo(speed, 3);
});

// 12,000 m is nearer to 10 km than to 15, and 12,500 m, midway, takes the higher stop. Zero and
// NaN give the first stop; null means unlimited, the last stop, without label or metres.
test.each([
  [8000, "imperial", 3, "5 mi", 8046.72],
  [12_000, "metric", 4, "10 km", 10_000],
  [12_500, "metric", 5, "15 km", 15_000],
  [0, "metric", 0, "1 km", 1000],
  [NaN, "nautical", 0, "1 NM", 1852],
  [null, "metric", 10, null, null],
  [null, "imperial", 9, null, null],
] as const)("a range of %s m in %s is stop %i: %s", (rangeM, system, index, label, snappedM) => {
  expect(compassPinRangeIndex(rangeM, system)).toBe(index);
  expect(compassPinRangeValueLabel(rangeM, system)).toBe(label);
  expect(compassPinRangeMeters(rangeM, system)).toBe(snappedM);
});

test("a range has the same unit in every language", async () => {
  applyLanguageOverride("ru");
  // The language may change only after the call has returned.
  await vi.waitFor(() => expect(i18n.language).toBe("ru"));
  expect(compassPinRangeValueLabel(5000, "metric")).toBe("5 km");
});

test("the slider ends with unlimited", () => {
  expect(compassPinRangeStopCount("metric")).toBe(11);
  expect(compassPinRangeFromIndex(-1, "metric")).toBe(1000);
  expect(compassPinRangeFromIndex(9, "metric")).toBe(150_000);
  expect(compassPinRangeFromIndex(10, "metric")).toBeNull();
});

// Null is a valid result, unlimited, and differs from undefined, which marks a word without a
// conversion. 46,300 m is 25 nautical miles.
test.each([
  ["unlimited", "metric", null],
  ["short", "metric", 8000],
  ["short", "imperial", 8046.72],
  ["medium", "nautical", 46_300],
  ["long", "metric", undefined],
] as const)("the stored word %j becomes, in %s, %s m", (word, system, rangeM) => {
  expect(legacyCompassPinRangeM(word, system)).toBe(rangeM);
});
