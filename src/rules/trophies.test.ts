/*
 * Guess histories are evaluated at a fixed time and the resulting trophy ids are compared. One
 * test pins the exact list and its order for very small histories. The table pairs a history that
 * just suffices for a trophy with one that just misses it, so a shifted limit fails on one of the
 * two sides.
 */
import { expect, test } from "vitest";
import { codesInContinent } from "./continents";
import type { ScoredGuess } from "./guessStats";
import { countryTargetId } from "./guessTargets";
import { evaluateTrophies, TROPHIES, type TrophyId } from "./trophies";

/**
 * Noon in local time, so that a clock change of an hour can't move a guess to another calendar day
 * when whole days are subtracted.
 */
const NOON = new Date(2025, 5, 10, 12).getTime();
const DAY_MS = 86_400_000;

/** A guess that misses by 60° by default. */
function guess(pinId: string, fields: Partial<ScoredGuess> = {}): ScoredGuess {
  return { pinId, timestamp: NOON, errorDegrees: 60, ...fields };
}

const hit = { errorDegrees: 1 };
const earned = (...guesses: ScoredGuess[]) => evaluateTrophies(guesses, NOON);

test("first guesses earn the first trophies", () => {
  // Eight general trophies, two for each of six continents, Central America, the globe trotter and
  // all countries make 23.
  expect(TROPHIES).toHaveLength(23);
  expect(earned()).toEqual([]);
  expect(earned(guess("a"))).toEqual(["firstPin"]);
  expect(earned(guess("lm-big-ben", hit))).toEqual(["firstLandmark", "bullseye"]);
  expect(earned(guess("cc-MX"))).toEqual([
    "firstCountry",
    "continentNorthAmerica",
    "regionCentralAmerica",
  ]);
});

test.each<[TrophyId, ScoredGuess[], ScoredGuess[]]>([
  [
    "precision",
    [guess("cc-LU", { ...hit, arcHalfWidthDeg: 2.4 })],
    [guess("cc-LU", { ...hit, arcHalfWidthDeg: 2.5 }), guess("cc-LU", hit), guess("a", hit)],
  ],
  [
    "fiveCountries",
    ["FR", "DE", "PL", "CZ", "AT"].map((code) => guess(countryTargetId(code), hit)),
    Array.from({ length: 5 }, () => guess("cc-FR", hit)),
  ],
  [
    "streak3",
    // The guesses are not stored in the order of their times.
    [4, 0, 2, 1, 3].map((i) => guess("a", { timestamp: NOON + i, errorDegrees: i === 1 ? 60 : 1 })),
    [0, 1, 3, 2].map((i) => guess("a", { timestamp: NOON + i, errorDegrees: i === 2 ? 60 : 1 })),
  ],
  [
    "streak7",
    [0, 1, 2, 3, 4, 5, 6].map((days) => guess("a", { timestamp: NOON - days * DAY_MS })),
    [1, 2, 3, 4, 5, 6].map((days) => guess("a", { timestamp: NOON - days * DAY_MS })),
  ],
  [
    "sweepOceania",
    codesInContinent("oceania").map((code) => guess(countryTargetId(code))),
    codesInContinent("oceania")
      .slice(1)
      .map((code) => guess(countryTargetId(code))),
  ],
  [
    "globeTrotter",
    ["US", "BR", "FR", "EG", "JP", "AU"].map((code) => guess(countryTargetId(code))),
    ["US", "BR", "FR", "EG", "JP"].map((code) => guess(countryTargetId(code))),
  ],
])("%s", (id, enough, tooLittle) => {
  // In the second streak3 row, the stored order 0, 1, 3 would be three bullseyes in a row; sorted
  // by time, the miss at 2 interrupts them.
  expect(earned(...enough)).toContain(id);
  expect(earned(...tooLittle)).not.toContain(id);
});
