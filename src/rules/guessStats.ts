/*
 * Derives scores, trends, daily locks and streaks from a plain list of stored guesses. Nothing is
 * cached: each function reads the list anew and leaves it unchanged. Scores come from the error
 * and half width of a guess, so they are computed on each call and not stored with it. Anything
 * about days goes through local calendar days, and the functions that depend on today take the
 * current time as an argument.
 */
import { localDayKey, localDaySpan, shiftDayKey } from "./dayKeys";
import { computeScore, getBucket, type AccuracyBucket } from "./guessScoring";
import type { BearingModel } from "./types";

/** The fields of a stored guess that the statistics need. */
export interface ScoredGuess {
  pinId: string;
  timestamp: number;
  errorDegrees: number;
  /** Countries only. */
  arcHalfWidthDeg?: number;
  bearingModel?: BearingModel;
}

/**
 * For a target without guesses the numbers are 0 and the trend is "flat", so guessCount is what
 * tells no guesses from a score of 0.
 */
export interface PinStats {
  averageScore: number;
  averageError: number;
  bestError: number;
  guessCount: number;
  recentTrend: "up" | "down" | "flat";
}

interface DayEntry {
  dayKey: string;
  guessCount: number;
  /** Mean score; null on a day without guesses. */
  accuracy: number | null;
}

const TREND_GUESSES = 5;
/**
 * In points of the score. A difference of exactly 5 still counts as flat.
 */
const TREND_THRESHOLD = 5;

export function guessAccuracy({ errorDegrees, arcHalfWidthDeg }: ScoredGuess): number {
  return computeScore(errorDegrees, arcHalfWidthDeg);
}

/** Guesses of early versions have no model and count as "globe". */
export function guessesForModel<G extends ScoredGuess>(
  guesses: readonly G[],
  model: BearingModel,
): G[] {
  // The default applies to a missing model, so such guesses are found under "globe" and under no
  // other model.
  return guesses.filter(({ bearingModel = "globe" }) => bearingModel === model);
}

export function bucketCounts(guesses: readonly ScoredGuess[]): Record<AccuracyBucket, number> {
  // Starts with each bucket at 0, so the result has all of them even for an empty list.
  const counts = { hit: 0, veryClose: 0, close: 0, far: 0, wayOff: 0 };
  for (const guess of guesses) counts[getBucket(guess.errorDegrees, guess.arcHalfWidthDeg)]++;
  return counts;
}

export function totalScore(guesses: readonly ScoredGuess[]): number {
  return guesses.reduce((sum, guess) => sum + guessAccuracy(guess), 0);
}

export function getOverallStats(guesses: readonly ScoredGuess[]) {
  return { averageScore: mean(guesses.map(guessAccuracy)) ?? 0, totalGuesses: guesses.length };
}

/** In order of the first guess of each target. */
export function guessesByTarget<G extends ScoredGuess>(guesses: readonly G[]): Map<string, G[]> {
  const byTarget = new Map<string, G[]>();
  for (const guess of guesses) {
    const own = byTarget.get(guess.pinId);
    if (own) own.push(guess);
    else byTarget.set(guess.pinId, [guess]);
  }
  return byTarget;
}

export function getPinStats(guesses: readonly ScoredGuess[], pinId: string): PinStats {
  const own = guesses.filter((guess) => guess.pinId === pinId);
  const errors = own.map(({ errorDegrees }) => errorDegrees);
  const averageScore = mean(own.map(guessAccuracy)) ?? 0;
  // The check of the length matters for bestError, since Math.min without arguments gives
  // Infinity.
  return {
    averageScore,
    averageError: mean(errors) ?? 0,
    bestError: own.length > 0 ? Math.min(...errors) : 0,
    guessCount: own.length,
    recentTrend: recentTrend(own, averageScore),
  };
}

/**
 * Compares the mean of the latest five with the mean of all guesses, those five included. Scores
 * of 20 and then five times 80 average 70; the latest average 80, and the gain of 10 gives "up".
 */
function recentTrend(guesses: ScoredGuess[], averageScore: number): PinStats["recentTrend"] {
  // With five or fewer, the latest guesses would be the whole list and the gain 0.
  if (guesses.length <= TREND_GUESSES) return "flat";
  // Sorts a copy, because sort changes the array it is called on.
  const latest = [...guesses].sort((a, b) => b.timestamp - a.timestamp).slice(0, TREND_GUESSES);
  const gain = (mean(latest.map(guessAccuracy)) ?? 0) - averageScore;
  if (gain > TREND_THRESHOLD) return "up";
  return gain < -TREND_THRESHOLD ? "down" : "flat";
}

export function getGuessSummary(guesses: readonly ScoredGuess[]) {
  // The 0 passed to Math.max is the best score of an empty list, which would otherwise be
  // -Infinity.
  return {
    ...getOverallStats(guesses),
    bestScore: Math.max(0, ...guesses.map(guessAccuracy)),
    hits: bucketCounts(guesses).hit,
  };
}

export function todaysGuess<G extends ScoredGuess>(
  guesses: readonly G[],
  pinId: string,
  now: number,
): G | null {
  // Called for each row of a list, so it filters by target before it looks at the dates.
  const own = guesses.filter((guess) => guess.pinId === pinId);
  return targetsGuessedToday(own, now).get(pinId) ?? null;
}

export function isTargetLockedToday(
  guesses: readonly ScoredGuess[],
  pinId: string,
  now: number,
): boolean {
  return todaysGuess(guesses, pinId, now) !== null;
}

/** The latest guess of today for each target. */
export function targetsGuessedToday<G extends ScoredGuess>(
  guesses: readonly G[],
  now: number,
): Map<string, G> {
  const { fromMs, untilMs } = localDaySpan(now);
  const latest = new Map<string, G>();
  for (const guess of guesses) {
    // The end of the day is excluded: a guess at exactly the next midnight belongs to tomorrow.
    if (guess.timestamp < fromMs || guess.timestamp >= untilMs) continue;
    const kept = latest.get(guess.pinId);
    // Of two guesses with the same time, the one that comes first in the list is kept.
    if (!kept || guess.timestamp > kept.timestamp) latest.set(guess.pinId, guess);
  }
  return latest;
}

export function playedDayKeys(guesses: readonly ScoredGuess[]): Set<string> {
  const dayKeys = new Set<string>();
  // An empty span that contains no time, so the first guess always sets the real one.
  let day = { fromMs: 0, untilMs: 0 };
  for (const { timestamp } of guesses) {
    // Most guesses are on the same day as the one before.
    if (timestamp >= day.fromMs && timestamp < day.untilMs) continue;
    day = localDaySpan(timestamp);
    dayKeys.add(localDayKey(timestamp));
  }
  return dayKeys;
}

/** Number of consecutive days with a guess, up to today or yesterday. */
export function currentStreak(guesses: readonly ScoredGuess[], now: number): number {
  const played = playedDayKeys(guesses);
  const today = localDayKey(now);
  // A day that is not over yet does not break the streak: without a guess today, counting starts
  // at yesterday. If that day has none either, the loop does not run and the result is 0.
  let day = played.has(today) ? today : shiftDayKey(today, -1);
  let days = 0;
  while (played.has(day)) {
    days++;
    day = shiftDayKey(day, -1);
  }
  return days;
}

/** One entry per day, oldest first, ending with today. */
export function recentDays<G extends ScoredGuess>(
  guesses: readonly G[],
  now: number,
  dayCount: number,
  scoreOf: (guess: G) => number,
): DayEntry[] {
  const scores = new Map<string, number[]>();
  for (const guess of guesses) {
    const dayKey = localDayKey(guess.timestamp);
    const ofDay = scores.get(dayKey) ?? [];
    // Stored before the push, which then reaches the same array in the map. For a day already
    // present this changes nothing.
    scores.set(dayKey, ofDay);
    ofDay.push(scoreOf(guess));
  }
  const today = localDayKey(now);
  return Array.from({ length: dayCount }, (_, i) => {
    // For 7 days the shift runs from -6 at the first entry to 0, today, at the last.
    const dayKey = shiftDayKey(today, i + 1 - dayCount);
    const ofDay = scores.get(dayKey) ?? [];
    // Days without guesses keep their place in the list, and their null differs from a mean of 0.
    return { dayKey, guessCount: ofDay.length, accuracy: mean(ofDay) };
  });
}

/**
 * Null for an empty list, where the division would give NaN. Each caller decides whether that
 * becomes 0.
 */
function mean(values: readonly number[]): number | null {
  if (values.length === 0) return null;
  return values.reduce((sum, value) => sum + value, 0) / values.length;
}
