/*
 * Checks the finished English texts of the cards and the look of the wind glyph, with positions
 * calculated for a fixed moment and place.
 */
import { expect, test, vi } from "vitest";
import { getMoonInfo, getSunPosition } from "@/geo/sky";
import { i18n } from "@/i18n";
import type { Sky } from "./SkyContext";
import { moonTexts, sunTexts, windInfo } from "./skyTexts";
import { windLook } from "./wind";

// Plain Node can't load the router.
vi.mock("expo-router/react-navigation", () => ({}));

/**
 * Sun and moon are calculated from the same moment and place that the texts later use for rise and
 * set.
 */
function skyAt(iso: string, latitude: number, longitude: number): Sky {
  const now = new Date(iso);
  return {
    now,
    latitude,
    longitude,
    sun: getSunPosition(now, latitude, longitude),
    moon: getMoonInfo(now, latitude, longitude),
  };
}
const CLOCK = /\d{1,2}[:.]\d{2}/g;
/**
 * Clock times vary with the time zone and the locale of the machine, so each becomes "0:00" and AM
 * or PM goes, together with the space before it.
 */
const plain = (text: string) => text.replace(CLOCK, "0:00").replace(/[\u202f ]?[AP]M/g, "");

test("the sun's card tells where it stands, sets and glows", () => {
  const { label, lines, a11yLabel } = sunTexts(skyAt("2026-06-21T12:00Z", 46.56, 7.89), i18n.t);
  expect(label).toBe("Sun");
  expect(lines.map(plain)).toEqual([
    "197° S",
    "Sets 0:00 · 306° NW",
    "Golden 0:00–0:00",
    "Blue 0:00–0:00",
  ]);
  expect(plain(a11yLabel)).toBe(
    "Sun, 197 degrees south, Sets at 0:00, 306 degrees northwest, Golden hour 0:00 to 0:00, Blue hour 0:00 to 0:00",
  );
});

test("without a sunset no time is shown", () => {
  // So far north in June the sun doesn't set, and the lines for both hours are empty and dropped.
  const { lines } = sunTexts(skyAt("2026-06-21T12:00Z", 78, 15), i18n.t);
  expect(lines.slice(1)).toEqual(["Stays up tonight"]);
});

test("the moon's card tells its phase", () => {
  const { lines } = moonTexts(skyAt("2026-06-21T12:00Z", 46.56, 7.89), i18n.t);
  expect(lines[1]).toMatch(/^First Quarter · \d+% lit$/);
});

test("the wind's card tells where it comes from by the dial's north, and how strong it is", () => {
  const wind = { windFromDeg: 135, windSpeedKph: 20, windGustKph: 32, stale: false };
  // The bearing comes from the second argument, not from the 135 in the reading: -4.6 becomes 355.
  expect(windInfo(wind, -4.6, "metric", i18n.t)).toEqual({
    bearingText: "From 355° N",
    speedText: "20 km/h · gusts 32 km/h",
    a11yLabel: "Wind, Wind from 355° N, 20 km/h",
  });
});

// At 3 km/h the strength is 0, at 10 it is 7/27 before easing, and 45 is capped at 1.
test.each([
  [3, 0.62, 0.6],
  [10, 0.768, 0.755],
  [45, 1, 1],
])("a wind of %i km/h fills its share of the chip", (windSpeedKph, share, opacity) => {
  const look = windLook(windSpeedKph);
  expect(look.share).toBeCloseTo(share, 2);
  expect(look.opacity).toBeCloseTo(opacity, 2);
});
