/*
 * Checks arcs, difficulty, ray entry and the weighted draw on made-up countries whose geometry is
 * known in advance. Most of them are built from bearings seen from one fixed position, so the
 * expected arc can be read off the input.
 */
import { expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import { computeCountryArc, countryArcExtremes } from "./arc";
import { candidateFrom, difficultyForHalfWidth } from "./candidates";
import { drawCountry } from "./drawCountry";
import { rayEntryDistanceM } from "./inside";
import type { Country } from "./types";

const HERE = { latitude: 10, longitude: 20 };

/**
 * Puts one corner at each bearing, 1,000 km from HERE. The centre is simply the first corner, and
 * the code carries the fame.
 */
function seenAt(bearings: number[], fame: Country["fame"] = 1): Country {
  const ring = bearings.flatMap((bearing) => {
    const { latitude, longitude } = destinationPoint(10, 20, bearing, 1_000_000);
    return [latitude, longitude];
  });
  return { code: `F${fame}`, fame, c: [ring[0]!, ring[1]!], r: [ring] };
}

// The arc is the narrowest one that holds all corners, also across north: 300, 80 and 10 run from
// 300 through 0 to 80, which is 140 degrees wide and centred on 10.
test.each([
  [[10, 30, 20], 10, 20],
  [[350, 10], 10, 0],
  [[300, 80, 10], 70, 10],
])("corners at %j° make an arc of half width %f° around %f°", (bearings, halfWidth, center) => {
  const country = seenAt(bearings);
  const arc = computeCountryArc(HERE.latitude, HERE.longitude, country);
  expect(arc.halfWidthDeg).toBeCloseTo(halfWidth, 6);
  // Shifted by one degree so that a centre of 359.9999999 counts as close to 0.
  expect((arc.centerBearing + 1) % 360).toBeCloseTo(center + 1, 6);
  const { from } = countryArcExtremes(HERE.latitude, HERE.longitude, country)!;
  // Each case lists the anticlockwise end of its arc first, so the arc must start at the first
  // corner.
  expect(from[0]).toBeCloseTo(country.r[0]![0]!, 9);
});

test("a country on all sides is no candidate", () => {
  expect(candidateFrom(HERE, seenAt([0, 90, 180, 270]))).toBeNull();
  // The widest gap is 179 degrees, from 181 to 360, which leaves an arc of 181: just over half the
  // horizon.
  expect(candidateFrom(HERE, seenAt([0, 89, 181]))).toBeNull();
  // Both limits belong to the easier class: 10 is still easy and 3 still medium.
  expect([10, 9.9, 3, 2.9].map(difficultyForHalfWidth)).toEqual([
    "easy",
    "medium",
    "medium",
    "hard",
  ]);
});

test("a ray enters a country at its border, or misses it", () => {
  // A box from 10 to 12° E across the equator. Seen from 9° E its border is one degree away, about
  // 111.2 km. With 240 km in 240 steps, the sample at 112 km is the first inside, and bisection
  // narrows that last kilometre to millimetres.
  const box: Country = { code: "BX", fame: 1, c: [0, 11], r: [[-1, 10, 1, 10, 1, 12, -1, 12]] };
  for (const model of ["globe", "flat"] as const) {
    const entryM = rayEntryDistanceM(0, 9, 90, 240_000, box, model)!;
    expect(entryM).toBeCloseTo((Math.PI / 180) * 6_371_000, 1);
    expect(rayEntryDistanceM(0, 9, 270, 240_000, box, model)).toBeNull();
  }
});

test("the draw favours well-known countries, most of all in the first rounds", () => {
  const candidates = ([1, 2, 3] as const).map((fame) =>
    candidateFrom(HERE, seenAt([10, 30], fame))!,
  );
  const drawn = (random: number, rounds = 3, among = candidates) =>
    drawCountry(among, "easy", rounds, () => random)?.country.fame;
  // The easy weights 6, 2 and 1 add up to 9, so the draw changes country at 6/9 and at 8/9.
  expect([0, 6 / 9 - 0.01, 6 / 9 + 0.01, 8 / 9 + 0.01].map((random) => drawn(random))).toEqual([
    1, 1, 2, 3,
  ]);
  expect(drawn(0.99, 2)).toBe(1);
  // Without a country of fame 1 the early rounds fall back to the whole list.
  expect(drawn(0.99, 2, candidates.slice(1))).toBe(3);
  expect(drawCountry([], "easy", 0)).toBeNull();
});
