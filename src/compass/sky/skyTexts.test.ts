import { expect, test } from "vitest";
import { getMoonInfo, getSunPosition } from "@/geo/sky";
import { i18n } from "@/i18n";
import type { Sky } from "./SkyContext";
import { bodyTexts } from "./skyTexts";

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
const plain = (text: string) => text.replace(CLOCK, "0:00").replace(/[\u202f ]?[AP]M/g, "");

test("the sun's card tells where it stands, sets and glows", () => {
  const { name, lines, spoken } = bodyTexts("sun", skyAt("2026-06-21T12:00Z", 46.56, 7.89), i18n.t);
  expect(name).toBe("Sun");
  expect(lines.map(plain)).toEqual([
    "197° S",
    "Sets 0:00 · 306° NW",
    "Golden 0:00–0:00",
    "Blue 0:00–0:00",
  ]);
  expect(plain(spoken)).toBe(
    "Sun, 197 degrees south, Sets at 0:00, 306 degrees northwest, Golden hour 0:00 to 0:00, Blue hour 0:00 to 0:00",
  );
});

test("where the sun does not set, no hour is made up", () => {
  const { lines } = bodyTexts("sun", skyAt("2026-06-21T12:00Z", 78, 15), i18n.t);
  expect(lines.slice(1)).toEqual(["Stays up tonight"]);
});

test("the moon's card tells its phase", () => {
  const { lines } = bodyTexts("moon", skyAt("2026-06-21T12:00Z", 46.56, 7.89), i18n.t);
  expect(lines[1]).toMatch(/^First Quarter · \d+% lit$/);
});
