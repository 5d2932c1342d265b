/*
 * Compares the sun and moon functions with known times and directions for two places, one at a
 * middle latitude and one beyond the Arctic Circle, where some events do not occur. All instants
 * are in UTC, so the results do not depend on the time zone of the machine. Where a result is a
 * union, the tests check its kind before they read its dates.
 */
import { describe, expect, test } from "vitest";
import {
  getBlueHour,
  getGoldenHour,
  getLastLight,
  getMoonInfo,
  getMoonPhaseName,
  getMoonRiseSet,
  getSunPosition,
  getSunRiseSet,
} from "./sky";

/**
 * Latitude and longitude, spread into the last two parameters; `as const` makes them a tuple of
 * fixed length, which the spread needs.
 */
const LONDON = [51.5, -0.13] as const;
const TROMSO = [69.65, 18.96] as const;

/** A published time of an event, good to a few minutes. */
function expectTime(date: Date | null | undefined, iso: string) {
  // The `!` has no effect at run time: if the event is missing, the call throws and the test
  // fails.
  expect(Math.abs(date!.getTime() - Date.parse(iso))).toBeLessThan(2 * 60_000);
}

test("the sun stands south at noon and in the east in the morning", () => {
  const noon = getSunPosition(new Date("2025-06-21T12:02Z"), ...LONDON);
  // A precision of -0.5 accepts a difference below 10^0.5 / 2, about 1.6°.
  expect(noon.azimuthDeg).toBeCloseTo(180, -0.5);
  expect(noon.altitudeDeg).toBeCloseTo(61.9, 0);
  expect(getSunPosition(new Date("2025-03-20T06:10Z"), ...LONDON).azimuthDeg).toBeCloseTo(90, -0.5);
});

describe("the next sunrise or sunset", () => {
  test("is a sunset in the west by day and a sunrise in the east by night", () => {
    const day = getSunRiseSet(new Date("2025-06-21T12:00Z"), ...LONDON);
    // Throwing narrows the union, so that `date` and `azimuthDeg` can be read below, and it puts
    // the unexpected kind in the failure message.
    if (day.kind !== "sets") throw new Error(day.kind);
    expectTime(day.date, "2025-06-21T20:21Z");
    expect(day.azimuthDeg).toBeCloseTo(311, -0.5);
    const night = getSunRiseSet(new Date("2025-06-21T23:30Z"), ...LONDON);
    if (night.kind !== "rises") throw new Error(night.kind);
    expectTime(night.date, "2025-06-22T03:43Z");
    expect(night.azimuthDeg).toBeLessThan(180);
  });

  test("doesn't exist in the polar summer and winter", () => {
    expect(getSunRiseSet(new Date("2025-06-21T00:00Z"), ...TROMSO)).toEqual({ kind: "alwaysUp" });
    expect(getSunRiseSet(new Date("2025-12-21T11:00Z"), ...TROMSO)).toEqual({ kind: "alwaysDown" });
    expect(getGoldenHour(new Date("2025-12-21T11:00Z"), ...TROMSO)).toEqual({ kind: "none" });
  });
});

// The three instants lie before the evening window, inside it, and after it. In the last case both
// windows of the day are over, so the answer is the next morning's.
test.each([
  ["2025-03-20T12:00Z", "upcoming", "2025-03-20T17:30Z", "2025-03-20T18:14Z"],
  ["2025-03-20T18:00Z", "active", "2025-03-20T17:30Z", "2025-03-20T18:14Z"],
  ["2025-03-20T20:00Z", "upcoming", "2025-03-21T06:01Z", "2025-03-21T06:44Z"],
])("golden hour at %s is %s", (now, kind, start, end) => {
  const window = getGoldenHour(new Date(now), ...LONDON);
  if (window.kind === "none") throw new Error("none");
  expect(window.kind).toBe(kind);
  expectTime(window.start, start);
  expectTime(window.end, end);
});

test("the blue hour lies between sunset and dusk", () => {
  const now = new Date("2025-03-20T18:20Z");
  const blue = getBlueHour(now, ...LONDON);
  if (blue.kind !== "active") throw new Error(blue.kind);
  expectTime(blue.start, "2025-03-20T18:14Z");
  expectTime(blue.end, "2025-03-20T18:47Z");
  expect(getLastLight(now, ...LONDON)).toEqual(blue.end);
  // At 19:00 the dusk of 18:47 has passed, so the next day's is returned.
  expectTime(getLastLight(new Date("2025-03-20T19:00Z"), ...LONDON), "2025-03-21T18:49Z");
  expect(getLastLight(new Date("2025-06-21T12:00Z"), ...TROMSO)).toBeNull();
});

test("the moon is full on 13 January 2025, wanes afterwards and has its next moonset", () => {
  const full = getMoonInfo(new Date("2025-01-13T22:27Z"), ...LONDON);
  expect(full.illumination).toBeGreaterThan(0.99);
  expect(getMoonPhaseName(full.phase)).toBe("fullMoon");
  expect(getMoonInfo(new Date("2025-01-18T22:27Z"), ...LONDON).waxing).toBe(false);
  const set = getMoonRiseSet(new Date("2025-01-13T22:27Z"), ...LONDON);
  if (set.kind !== "sets") throw new Error(set.kind);
  expectTime(set.date, "2025-01-14T08:54Z");
  expect(set.azimuthDeg).toBeGreaterThan(270);
});

// The edges 0.03 and 0.97 belong to the crescents, not to the new moon. Phases outside 0 to 1
// wrap: -0.25 counts as 0.75.
test.each([
  [0, "newMoon"],
  [0.03, "waxingCrescent"],
  [0.25, "firstQuarter"],
  [0.5, "fullMoon"],
  [0.75, "lastQuarter"],
  [-0.25, "lastQuarter"],
  [0.97, "waningCrescent"],
  [1, "newMoon"],
])("phase %f is %s", (phase, name) => {
  expect(getMoonPhaseName(phase)).toBe(name);
});
