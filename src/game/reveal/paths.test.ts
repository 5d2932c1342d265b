/*
 * Checks the geometry behind the map of a guess: where the lines end, how far the frame reaches
 * and how a country's shape is joined to them. Most tests go through one helper that adds the real
 * distance between origin and target. Longitudes in paths and frames may leave the range of -180
 * to 180, so that a line across the date line stays continuous; many expected values depend on
 * this.
 */
import { describe, expect, test } from "vitest";
import { scoredBearing } from "@/game/bearings";
import { getCountries } from "@/game/countries/catalogue";
import type { Country } from "@/game/countries/types";
import { destinationPoint, distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { markerLngLat, piecesOnMap, revealOf } from "./paths";

const NEW_YORK = { latitude: 40.7128, longitude: -74.006 };
const TOKYO = { latitude: 35.6762, longitude: 139.6503 };
const bearingTo = (model: "flat" | "globe", from: LatLng, to: LatLng) =>
  scoredBearing(model, from.latitude, from.longitude, to.latitude, to.longitude);
/**
 * The distance is left out of the input and derived from both ends, so a test can't give one that
 * contradicts them.
 */
const revealFor = (aimed: Omit<Parameters<typeof revealOf>[0], "distanceMeters">) =>
  revealOf({ ...aimed, distanceMeters: distanceBetween(aimed.origin, aimed.target) });
const reveal = (model: "flat" | "globe") =>
  revealFor({
    model,
    origin: NEW_YORK,
    target: TOKYO,
    guessBearing: 263,
    actualBearing: bearingTo(model, NEW_YORK, TOKYO),
    country: null,
  });
const rounded = (values: readonly number[]) => values.map((value) => Math.round(value * 100) / 100);

test("from New York, Tokyo lies west on a flat map", () => {
  const { truePath, frame, isCurved } = reveal("flat");
  expect(truePath).toHaveLength(129);
  // The order is west, south, east, north. The west edge is Tokyo's 139.65 minus 360, which keeps
  // it left of New York.
  expect(rounded(frame)).toEqual([-220.35, 26.69, -74.01, 40.71]);
  expect(isCurved).toBe(false);
  // A marker needs the usual range, so -220.35 turns back into 139.65.
  expect(rounded(markerLngLat(truePath.at(-1)!))).toEqual([139.65, 35.68]);
});

test("a great circle is drawn as a curve, with an explanation", () => {
  const { truePath, guessPath, frame, isCurved } = reveal("globe");
  expect(rounded(truePath.at(-1)!)).toEqual([-220.35, 35.68]);
  expect(rounded(guessPath.at(-1)!)).toEqual([-165.25, -10.24]);
  // The south edge is the end of the guess. The north edge is the top of the arc, far north of
  // both cities, so a frame around the end points alone would cut the curve off.
  expect([frame[1], frame[3]].map((latitude) => latitude.toFixed(1))).toEqual(["-10.2", "69.9"]);
  expect(isCurved).toBe(true);
});

test("a great circle over the pole is split there; a rhumb line ends there", () => {
  const north = (model: "flat" | "globe") =>
    revealFor({
      model,
      origin: NEW_YORK,
      target: TOKYO,
      guessBearing: 1,
      actualBearing: 333,
      country: null,
    }).guessPath;
  // The first piece climbs to the pole; the second comes down on the other side and ends south of
  // 45 degrees.
  const [up, down] = piecesOnMap(north("globe"));
  expect(up!.at(-1)![1]).toBeGreaterThan(80);
  expect(down!.at(-1)![1]).toBeLessThan(45);
  const flat = north("flat").map(([, latitude]) => latitude);
  // Equal to its sorted copy means that the latitude never falls, so the rhumb line doesn't turn
  // back at the pole.
  expect(flat).toEqual(flat.toSorted((a, b) => a - b));
});

test("the line to the target stays in view if the guess leads around the world", () => {
  const origin = { latitude: 48.2, longitude: 16.4 };
  const { truePath, frame } = revealFor({
    model: "flat",
    origin,
    target: { latitude: -45, longitude: -170 },
    guessBearing: 80,
    actualBearing: bearingTo("flat", origin, { latitude: -45, longitude: -170 }),
    country: null,
  });
  // Going east from 16.4 to -170 is 173.6 degrees, which fits into the 190 allowed below. The
  // winding guess may be cut off, the line to the target may not.
  const longitudes = truePath.map(([longitude]) => longitude);
  expect(frame[0]).toBeLessThanOrEqual(Math.min(...longitudes));
  expect(frame[2]).toBeGreaterThanOrEqual(Math.max(...longitudes));
  expect(frame[2] - frame[0]).toBeLessThanOrEqual(190);
});

// The target is so close that the frame would shrink to almost nothing; 0.0025 degrees of latitude
// is about 280 m.
test("the frame has a minimum size", () => {
  const { frame } = revealFor({
    model: "globe",
    origin: NEW_YORK,
    target: destinationPoint(NEW_YORK.latitude, NEW_YORK.longitude, 45, 5),
    guessBearing: 45,
    actualBearing: 45,
    country: null,
  });
  expect(frame[2] - frame[0]).toBeCloseTo(0.0025, 6);
  expect(frame[3] - frame[1]).toBeCloseTo(0.0025, 6);
});

describe("a country across the date line", () => {
  // Rings are flat lists of latitude and longitude in turn. The two rings of the country meet at
  // the date line.
  const ring = (west: number, east: number) => [-5, west, 5, west, 5, east, -5, east];
  const country: Country = {
    code: "DL",
    fame: 1,
    c: [0, 179],
    r: [ring(170, 180), ring(-180, -170)],
  };
  const seen = (guessBearing: number) =>
    revealFor({
      model: "globe",
      origin: { latitude: 0, longitude: -160 },
      target: { latitude: 0, longitude: 179 },
      guessBearing,
      actualBearing: 270,
      country,
    });

  test("is drawn in one piece at the end of the lines", () => {
    const { outlines, borders, edgeLines } = seen(270);
    const longitudes = outlines.flat().map(([longitude]) => longitude);
    // The half from 170 to 180 moves to -190 to -180 and joins the other, which stays at -180 to
    // -170.
    expect([Math.min(...longitudes), Math.max(...longitudes)]).toEqual([-190, -170]);
    expect(edgeLines).toHaveLength(2);
    // Each half has three sides.
    expect(borders.map((border) => border.length - 1).reduce((sum, sides) => sum + sides)).toBe(6);
  });

  test("ends a ray at its border, unless the ray misses it", () => {
    // Heading west from -160, the ray stops at the near border. Heading east it never meets the
    // country and runs as far as the target is away, 21 degrees.
    expect(seen(270).guessPath.at(-1)![0]).toBeCloseTo(-170, 3);
    expect(seen(90).guessPath.at(-1)![0]).toBeCloseTo(-160 + 21, 3);
  });
});

test("every country keeps its shape wherever a line to it ends", () => {
  for (const country of getCountries()) {
    const [latitude, longitude] = country.c;
    const { outlines } = revealFor({
      model: "globe",
      origin: { latitude: 48.2, longitude: 16.4 },
      target: { latitude, longitude },
      guessBearing: 10,
      actualBearing: 340,
      country,
    });
    // Compares each corner with the one before it: `slice(1)` shifts the list, so index `i` is the
    // previous corner. A ring torn at the date line would have a side of nearly 360 degrees.
    const sides = outlines.flatMap((outline) =>
      outline.slice(1).map(([lng], i) => Math.abs(lng - outline[i]![0])),
    );
    // The code is part of the comparison so that a failure names the country.
    expect([country.code, Math.max(...sides) < 40]).toEqual([country.code, true]);
  }
});
