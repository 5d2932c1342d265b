/*
 * Checks the scoring of single guesses first, then the statistics built on it. The helpers make
 * guesses at a fixed noon, or with an error worked back from a wanted score, so the expected
 * averages can be read from the inputs.
 */
import { describe, expect, test } from "vitest";
import {
  angularError,
  bucketBands,
  computeScore,
  effectiveError,
  getBucket,
  getBucketTone,
} from "./guessScoring";
import {
  currentStreak,
  getGuessSummary,
  getOverallStats,
  getPinStats,
  guessAccuracy,
  guessesForModel,
  isTargetLockedToday,
  recentDays,
  type ScoredGuess,
  targetsGuessedToday,
} from "./guessStats";

test.each([
  [350, 10, 20],
  [0, 180, 180],
  [90, 90, 0],
])("the angle between %i° and %i° is %i°", (a, b, error) => {
  expect(angularError(a, b)).toBe(error);
});

// The score falls by 100 over the 90° beyond the half width, so 30° off a half width of 12° leaves
// 18° and scores 80. The errors 5, 15.2, 34.75 and 90 lie exactly on upper edges, which belong to
// the better band. Bands and score end at different points: 90.01° is "wayOff" but still scores,
// and 0 is reached at 95°.
test.each([
  [5, undefined, 100, "hit"],
  [5.1, 0, 100 - 10 / 90, "veryClose"],
  [15.2, undefined, 100 - 1020 / 90, "veryClose"],
  [34.75, undefined, 100 - 2975 / 90, "close"],
  [-50, undefined, 50, "far"],
  [90, undefined, 100 - 8500 / 90, "far"],
  [90.01, undefined, 100 - 8501 / 90, "wayOff"],
  [95, undefined, 0, "wayOff"],
  [180, undefined, 0, "wayOff"],
  [12, 12, 100, "hit"],
  [30, 12, 80, "close"],
])("%f° off a target of half width %s scores %f: %s", (error, halfWidth, score, bucket) => {
  expect(computeScore(error, halfWidth)).toBeCloseTo(score, 9);
  expect(getBucket(error, halfWidth)).toBe(bucket);
});

test("only the half width of a country reduces the stored error", () => {
  expect(effectiveError(3)).toBe(3);
  expect(effectiveError(30, 12)).toBe(18);
  expect(effectiveError(3, 12)).toBe(0);
});

test("bands grow with the target", () => {
  const edges = (halfWidth: number) => bucketBands(halfWidth).map(({ maxDeg }) => maxDeg);
  [12, 21.36, 39.3, 90, 180].forEach((deg, i) => expect(edges(12)[i]).toBeCloseTo(deg, 9));
  // A half width above 90° is capped there, which leaves no range to share out, so the first four
  // bands end at the same edge.
  expect(edges(120)).toEqual([90, 90, 90, 90, 180]);
  expect(getBucketTone("veryClose")).toBe("accent");
});

const NOON = new Date(2025, 5, 10, 12).getTime();
/**
 * Noon of a local day, well away from the midnights where the day key changes.
 */
const daysAgo = (days: number) => new Date(2025, 5, 10 - days, 12).getTime();

function guess(fields: Partial<ScoredGuess> = {}): ScoredGuess {
  return { pinId: "a", timestamp: NOON, errorDegrees: 5, ...fields };
}

/** A guess of a pin with this score. */
function scoring(score: number, timestamp = NOON): ScoredGuess {
  // The reverse of computeScore for a half width of 5°: a score of 80 needs 5 + 20 * 0.9 = 23°, of
  // which 18° count.
  return guess({ timestamp, errorDegrees: 5 + (100 - score) * 0.9 });
}

describe("statistics", () => {
  test("of one target, with its trend over the last five", () => {
    const inTime = [20, 80, 80, 80, 80, 80].map((score, i) => scoring(score, i));
    // Passed newest first, so the trend must come from the timestamps and not from the order of
    // the list. The average is (20 + 5 * 80) / 6 = 70 and the last five average 80, a gain of 10.
    const stats = getPinStats([...inTime.toReversed(), guess({ pinId: "b" })], "a");
    expect(stats).toMatchObject({ guessCount: 6, recentTrend: "up" });
    expect(stats.averageScore).toBeCloseTo(70, 9);
    expect(stats.bestError).toBeCloseTo(23, 9);
    // Five guesses are no more than the trend looks at, so there is nothing earlier to compare
    // with.
    expect(getPinStats(inTime.slice(0, 5), "a").recentTrend).toBe("flat");
    const falling = [80, 20, 20, 20, 20, 20].map((score, i) => scoring(score, i));
    expect(getPinStats(falling, "a").recentTrend).toBe("down");
    expect(getPinStats([], "a")).toEqual({
      averageScore: 0,
      averageError: 0,
      bestError: 0,
      guessCount: 0,
      recentTrend: "flat",
    });
  });

  test("of all guesses", () => {
    const guesses = [scoring(100), scoring(50), scoring(0)];
    expect(getGuessSummary(guesses)).toEqual({
      totalGuesses: 3,
      averageScore: 50,
      bestScore: 100,
      hits: 1,
    });
    expect(getOverallStats([])).toEqual({ averageScore: 0, totalGuesses: 0 });
    expect(getGuessSummary([]).bestScore).toBe(0);
  });

  test('guesses without a model count as "globe"', () => {
    const [old, flat] = [guess(), guess({ bearingModel: "flat" })];
    expect(guessesForModel([old, flat], "globe")).toEqual([old]);
    expect(guessesForModel([old, flat], "flat")).toEqual([flat]);
  });
});

describe("days", () => {
  test("a target is locked by its latest guess of today", () => {
    const first = guess({ timestamp: NOON - 5 });
    const last = guess({ timestamp: NOON - 1 });
    // Has the same time as the guess before it, which must win as the first in the list.
    const twin = guess({ timestamp: NOON - 1 });
    const guesses = [first, last, twin, guess({ pinId: "b", timestamp: daysAgo(1) })];
    const today = targetsGuessedToday(guesses, NOON);
    expect([...today.keys()]).toEqual(["a"]);
    expect(today.get("a")).toBe(last);
    expect(isTargetLockedToday(guesses, "b", NOON)).toBe(false);
  });

  // A day without a guess ends the streak, except today: guesses one and two days ago still count
  // as 2. Two guesses on one day count once.
  test.each([
    [[0, 1, 2], 3],
    [[0, 0, 2], 1],
    [[1, 2], 2],
    [[2], 0],
    [[], 0],
  ])("guesses %j days ago make a streak of %i", (days, streak) => {
    const guesses = days.map((day) => guess({ timestamp: daysAgo(day) }));
    expect(currentStreak(guesses, NOON)).toBe(streak);
  });

  test("the last week, day by day", () => {
    // The week runs from 4 to 10 June, so the guess from seven days ago falls just outside it.
    const guesses = [scoring(40), scoring(80), scoring(50, daysAgo(6)), scoring(9, daysAgo(7))];
    const week = recentDays(guesses, NOON, 7, guessAccuracy);
    expect(week).toHaveLength(7);
    expect(week[0]).toEqual({ dayKey: "2025-06-04", guessCount: 1, accuracy: 50 });
    expect(week[3]).toEqual({ dayKey: "2025-06-07", guessCount: 0, accuracy: null });
    expect(week[6]).toMatchObject({ dayKey: "2025-06-10", guessCount: 2 });
    // The mean of 40 and 80, compared loosely because the scores are fractions worked back from an
    // error.
    expect(week[6]!.accuracy).toBeCloseTo(60, 9);
  });
});
