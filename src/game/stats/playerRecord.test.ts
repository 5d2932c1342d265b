/*
 * Checks which guess counts as the tightest hit and how places are ranked.
 */
import { expect, test } from "vitest";
import type { Guess, Pin } from "@/store/types";
import { targetStats, tightestHit } from "./playerRecord";

const guess = (pinId: string, fields: Partial<Guess> = {}) =>
  ({ pinId, timestamp: 1, errorDegrees: 0, ...fields }) as Guess;
/**
 * The plain error of 99° would rule the guess out, so a hit proves that the effective error is the
 * one used.
 */
const arc = (pinId: string, arcHalfWidthDeg: number, effectiveErrorDegrees: number) =>
  guess(pinId, { arcHalfWidthDeg, effectiveErrorDegrees, errorDegrees: 99 });

test("the narrowest country that was nearly hit is the record; the first one if equal", () => {
  expect(tightestHit([guess("a"), guess("cc-FR"), arc("cc-LU", 1, 10)])).toBeNull();
  // France is 16° wide; Belgium and the Netherlands tie at 6.52°, and the earlier one stays.
  expect(tightestHit([arc("cc-FR", 8, 0), arc("cc-BE", 3.26, 9.9), arc("cc-NL", 3.26, 0)])).toEqual(
    { code: "BE", widthDeg: 6.52 },
  );
});

test("places are sorted by number of guesses, without deleted ones", () => {
  const pins = [
    { id: "a", name: "Hut" },
    { id: "b", name: "Car" },
  ] as Pin[];
  // b has 3 guesses, lm-big-ben and a have 2 each and keep the order of their first guess; gone
  // and cc-FR match no pin or landmark and drop out.
  const guesses = ["b", "lm-big-ben", "gone", "a", "a", "cc-FR", "cc-FR", "lm-big-ben", "b", "b"];
  expect(
    targetStats(
      guesses.map((id) => guess(id)),
      pins,
    ).map(({ id }) => id),
  ).toEqual(["b", "lm-big-ben", "a"]);
});
