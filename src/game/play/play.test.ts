/*
 * Tests the calculations behind a round without rendering anything: confidence, placing of labels,
 * steadiness of the aim, and the guess record with its text. Times and headings are passed in as
 * numbers, so the aiming tests need no fake clock. The pin and the country share one user position
 * format and the same heading helper, and the country target is built from the pin.
 */
import { describe, expect, test } from "vitest";
import type { Country } from "@/game/countries/types";
import { destinationPoint } from "@/geo/geodesy";
import { i18n } from "@/i18n";
import { getBucket } from "@/rules/guessScoring";
import { createAim } from "./aim";
import { circularSigmaDeg, confidenceFromSigma, gpsBearingSigmaDeg } from "./confidence";
import { makeGuess } from "./guess";
import { resultText } from "./resultText";
import type { GuessTarget } from "./useGuessTarget";
import { placeLabels } from "./zoneBar";

test("the confidence of a bearing", () => {
  // atan(10 / 100) is 5.71°; at half the distance the same accuracy weighs almost twice as much.
  expect(gpsBearingSigmaDeg(10, 100)).toBeCloseTo(5.71, 2);
  expect(gpsBearingSigmaDeg(10, 50)).toBeCloseTo(11.31, 2);
  // An unknown accuracy and a distance of zero both count as no uncertainty.
  expect([gpsBearingSigmaDeg(null, 50), gpsBearingSigmaDeg(10, 0)]).toEqual([0, 0]);
  // −1 is raised to the minimum of 0.0001, which gives a large but finite 245.9°.
  expect([1, 0.9945, -1].map((r) => circularSigmaDeg(r).toFixed(1))).toEqual([
    "0.0",
    "6.0",
    "245.9",
  ]);
  // Both limits belong to the better level.
  expect([8, 20, 20.01].map(confidenceFromSigma)).toEqual(["high", "medium", "low"]);
});

test("labels of accuracy zones stay within the bar and don't overlap", () => {
  // The first label would start at 7 − 17 = −10 and is moved to 0. It ends at 34, so the second
  // moves from 35 to 40. The third would end at 265 and is pulled back to 256 − 50 = 206.
  const lefts = placeLabels(
    [
      { center: 7, width: 34 },
      { center: 50, width: 30 },
      { center: 240, width: 50 },
    ],
    256,
  );
  expect(lefts).toEqual([0, 40, 206]);
});

describe("aiming", () => {
  /** Adds thirty headings a second. */
  function aimFor(ms: number, headingAt: (ms: number) => number) {
    const aim = createAim();
    for (let at = 0; at <= ms; at += 33) {
      aim.add(headingAt(at), at);
      // Checks at every sixth heading, because the time of unsteadiness starts to count at a
      // check, not when a heading is added.
      if (at % 198 === 0) aim.check(at);
    }
    return aim;
  }
  const steady = { steady: true, unstable: false };
  const waiting = { steady: false, unstable: false };

  test("constant headings become steady after a while", () => {
    // The headings span 660 ms here, short of the required 700; in the next line the last one is
    // at 726 ms, which is enough.
    expect(aimFor(660, () => 90).check(660)).toEqual(waiting);
    expect(aimFor(750, () => 90).check(750)).toEqual(steady);
  });

  test("headings on both sides of north average to north", () => {
    // Steps of 33 ms alternate between even and odd times, so the headings alternate too. A plain
    // average would point near south.
    const aim = aimFor(1000, (ms) => (ms % 2 === 0 ? 358 : 2));
    expect(aim.check(1000)).toEqual(steady);
    // Shifted by half a turn, so that 359.9° and 0.1° both count as close to north.
    expect((aim.summary(1000)!.meanDeg + 180) % 360).toBeCloseTo(180, 0);
  });

  test("turning headings are unsteady, and unstable after a while", () => {
    // Turns by 100° a second. The first check with a long enough span is at 792 ms, so at 1900 the
    // aim has been unsteady for 1108 ms and at 2600 for 1808 ms, past the limit of 1500.
    const turn = (ms: number) => (ms / 10) % 360;
    expect(aimFor(1900, turn).check(1900)).toEqual(waiting);
    expect(aimFor(2600, turn).check(2600)).toEqual({ steady: false, unstable: true });
  });

  test("without new readings the aim is not steady", () => {
    const aim = aimFor(1000, () => 90);
    // The last heading came at 990 ms: 910 ms of silence are accepted, 1011 ms are not.
    expect(aim.check(1900)).toEqual(steady);
    expect(aim.check(2001)).toEqual(waiting);
    expect(aim.summary(2001)).toBeNull();
  });
});

const USER = { latitude: 47, longitude: 8, accuracy: 5 };
const heading = (meanDeg: number) => ({ meanDeg, resultant: 1, spanMs: 1000, count: 30 });
/**
 * Lies 1000 m due east of the user, so the true bearing is 90°.
 */
const tent: GuessTarget = {
  id: "tent",
  name: "Tent",
  category: "tent",
  photoUri: null,
  model: "globe",
  ...destinationPoint(47, 8, 90, 1000),
};

// Aiming at 70° is too far left, so the pin is to the right. An accuracy of 200 m changes the
// confidence but not the bucket, and the text gains a "≈".
test.each([
  [85.6, 5, "hit", "Dead on"],
  [85.4, 5, "hit", "5° to your right"],
  [70, 5, "close", "20° to your right"],
  [110, 5, "close", "20° to your left"],
  [110, 200, "close", "≈20° to your left"],
  [264.6, 5, "wayOff", "180° — opposite direction"],
])("aimed at %f° within %i m, a pin in the east is a %s: %s", (deg, accuracy, bucket, text) => {
  const guess = makeGuess({ target: tent, user: { ...USER, accuracy }, heading: heading(deg) })!;
  expect(getBucket(guess.errorDegrees)).toBe(bucket);
  expect(resultText(guess, "Tent", i18n.t)).toBe(text);
  expect(guess).not.toHaveProperty("arcHalfWidthDeg");
});

describe("a country", () => {
  // A square of two degrees on the equator, with corners as pairs of latitude and longitude.
  const chad: Country = { code: "TD", fame: 3, c: [0, 11], r: [[-1, 10, 1, 10, 1, 12, -1, 12]] };
  const target: GuessTarget = {
    ...tent,
    id: "cc-TD",
    latitude: 0,
    longitude: 11,
    round: { country: chad, difficulty: "medium" },
  };
  const guessFrom = (latitude: number, longitude: number, deg: number) =>
    makeGuess({ target, user: { latitude, longitude, accuracy: 5 }, heading: heading(deg) });

  test("is scored from the current position, not from where it was drawn", () => {
    // The near edge is 3° away and reaches 1° to each side, so the half width is atan(1 / 3),
    // about 18.4°. Being 10° off still lands inside and scores 100.
    const west = guessFrom(0, 7, 100)!;
    expect(west).toMatchObject({ score: 100, effectiveErrorDegrees: 0, difficulty: "medium" });
    expect(west.actualBearing).toBeCloseTo(90, 6);
    expect(west.arcHalfWidthDeg).toBeCloseTo(18.4, 1);
    expect(resultText(west, "Chad", i18n.t)).toBe("Direct hit — you landed on Chad");
    // Just 0.3° past the edge reads as 1°, not 0°.
    const beside = guessFrom(0, 7, 90 + west.arcHalfWidthDeg! + 0.3)!;
    expect(resultText(beside, "Chad", i18n.t)).toBe("1° outside Chad's edge");
    expect(resultText(beside, "United States", i18n.t)).toBe("1° outside United States' edge");
    // From the north the aim is 20° off the centre, and the country's half width takes off about
    // 2°.
    const north = guessFrom(30, 11, 200)!;
    expect(north.actualBearing).toBeCloseTo(180, 6);
    expect(resultText(north, "Chad", i18n.t)).toBe("18° outside Chad's edge");
  });

  test("can't be guessed from within its borders", () => {
    // This position is inside the square, so there is no arc to aim at.
    expect(guessFrom(0.5, 11.5, 90)).toBeNull();
  });
});
