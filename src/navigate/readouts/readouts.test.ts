/*
 * Checks the texts of the readouts against fixed estimates: rounding and prefixes of the remaining
 * time, clock times in several locales, decimals of speeds and spoken units. Estimates come from
 * the real estimateArrival, so its assumed walking speed is part of what is tested.
 */
import { expect, test } from "vitest";
import { spokenUnit } from "@/geo/spokenUnit";
import { i18n } from "@/i18n";
import { arrivalSignature, estimateArrival } from "@/navigate/guidance/eta";
import { formatArrivalClock, formatEtaCompact, formatSpeed } from "./etaTexts";

// The limits follow from rounding twice: 3569 s are 59.48 min and stay 59, 3570 s are 59.5 min and
// become 60, thus 1 h. 5400 s are 1.5 h and round up to 2.
test.each([
  [30, "<1 min"],
  [75, "~1 min"],
  [90, "2 min"],
  [3569, "59 min"],
  [3570, "1 h"],
  [5400, "2 h"],
])("%d seconds to go read %s", (seconds, text) => {
  // At a speed of 0, 1.4 m/s is assumed, so this distance takes exactly the given seconds.
  const { value, unit, prefix } = formatEtaCompact(estimateArrival(seconds * 1.4, 0))!;
  expect(`${prefix}${value} ${unit}`).toBe(text);
});

test("standing still counts as walking; the signature changes with each shown value", () => {
  expect(estimateArrival(140, 0)).toEqual({ kind: "computed", seconds: 100, speedMps: 0 });
  expect(estimateArrival(140, 2.8)).toMatchObject({ seconds: 50, speedMps: 2.8 });
  const signature = (distanceM: number, speedMps: number, nowMs = 0) =>
    arrivalSignature(estimateArrival(distanceM, speedMps), nowMs);
  expect(signature(600, 1.5)).toBe(signature(602, 1.51));
  expect(signature(600, 1.5)).not.toBe(signature(600, 1.6));
  expect(signature(600, 1.5)).not.toBe(signature(600, 1.5, 30_000));
});

test("the time of arrival has AM or PM as a suffix", () => {
  const now = new Date(2026, 5, 1, 22, 0).getTime();
  // 140 * 9 metres at 1.4 m/s take 900 s, which turns 22:00 into 22:15. Locales may put special
  // spaces into a time, so each is replaced by a plain one.
  const clock = (locale: string) =>
    Object.values(formatArrivalClock(estimateArrival(140 * 9, 0), now, locale)!).map((part) =>
      part.replace(/\s/g, " "),
    );
  expect(clock("en-US")).toEqual(["10:15", "PM"]);
  expect(clock("ko")).toEqual(["10:15", "오후"]);
  expect(clock("de")).toEqual(["22:15", ""]);
  expect(clock("es-CO")).toEqual(["10:15", "p. m."]);
  expect(clock("fr-CA")).toEqual(["22 h 15", ""]);
  expect(clock("fa")).toEqual(["۲۲:۱۵", ""]);
  expect(clock("bn-BD")).toEqual(["১০:১৫", "PM"]);
  expect(clock("zh-TW")).toEqual(["10:15", "下午"]);
});

test("speeds have one decimal at walking pace", () => {
  // 2.4 m/s are 8.64 km/h and keep a decimal; 2.5 m/s reach the limit and are rounded to a whole
  // number.
  expect([0, 2.4, 2.5].map((speedMps) => formatSpeed(speedMps, 3.6))).toEqual(["0", "8.6", "9"]);
});

test("units are spoken in full", () => {
  expect(["km", "m", "NM", "mph", "kn"].map((unit) => spokenUnit(i18n.t, unit))).toEqual([
    "kilometers",
    "meters",
    "nautical miles",
    "miles per hour",
    "kn",
  ]);
});
