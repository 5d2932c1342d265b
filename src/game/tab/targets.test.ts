/*
 * Checks when a target is refused and how the two target lists are filtered and sorted. Targets
 * are placed due north of one fixed point, so that their distance in metres is known in advance.
 * Times are given relative to a fixed noon, so no test depends on the real clock.
 */
import { expect, test } from "vitest";
import type { ScoredGuess } from "@/rules/guessStats";
import type { Pin, Trail } from "@/store/types";
import { famousTargets, GUESS_MIN_DISTANCE_M, obstacleTo, ownTargets } from "./targets";

/**
 * Local noon, 10 June (months count from 0). Going back 43,200,001 ms, 12 hours and 1 ms, lands
 * just before midnight, on the previous day.
 */
const NOON = new Date(2025, 5, 10, 12).getTime();
const HERE = { latitude: 47, longitude: 8 };
/**
 * Length of one degree of latitude on a sphere of radius 6,371 km, about 111,195 m.
 */
const M_PER_DEG = (Math.PI / 180) * 6_371_000;

const north = (id: string, distanceM: number) => ({
  id,
  latitude: HERE.latitude + distanceM / M_PER_DEG,
  longitude: HERE.longitude,
});
const guess = (pinId: string, timestamp: number): ScoredGuess => ({
  pinId,
  timestamp,
  errorDegrees: 0,
});

// A `playedAt` of 0 lies in 1970, so the daily limit can't hide the distance test.
test.each([
  ["an own pin, however often it was played", "a", 1000, NOON, null],
  ["a landmark that was played today", "lm-big-ben", 1000, NOON, "alreadyPlayed"],
  ["a landmark that was played before midnight", "lm-big-ben", 1000, NOON - 43_200_001, null],
  ["a pin close by", "a", GUESS_MIN_DISTANCE_M - 1, 0, "tooClose"],
  ["a landmark close by", "lm-big-ben", 150, 0, "tooClose"],
  ["a pin just far enough", "a", GUESS_MIN_DISTANCE_M + 0.01, 0, null],
])("%s", (_, id, distanceM, playedAt, obstacle) => {
  expect(obstacleTo(north(id, distanceM), [guess(id, playedAt)], HERE, NOON)).toBe(obstacle);
});

test("without a position no target is too close", () => {
  expect(obstacleTo(north("a", 0), [], null, NOON)).toBeNull();
});

test("own targets are the permanent pins; landmarks are sorted by name or by distance", () => {
  // "short" has an expiry and "walk" gets a trail below, so each is dropped for its own reason,
  // although they are the nearest.
  const pins = [north("far", 900), north("near", 200), north("walk", 10), north("short", 5)].map(
    (pin) => ({ ...pin, expiresAt: pin.id === "short" ? NOON : undefined }) as Pin,
  );
  const order = { mode: "nearby", position: HERE, language: "en" } as const;
  const ids = (targets: readonly { id: string }[]) => targets.map(({ id }) => id);
  expect(ids(ownTargets(pins, { walk: {} as Trail }, order))).toEqual(["near", "far"]);
  // With no trails "walk" stays in the list, and without a position "nearby" can't sort by
  // distance.
  expect(ids(ownTargets(pins, {}, { ...order, position: null }))).toEqual(["far", "near", "walk"]);
  expect(ids(famousTargets(order)).slice(0, 2)).toEqual([
    "lm-leaning-tower-of-pisa",
    "lm-eiffel-tower",
  ]);
  // Both orders fall back to the name, one for its mode, the other for want of a position.
  expect(ids(famousTargets({ ...order, mode: "recent" }))).toEqual(
    ids(famousTargets({ ...order, position: null })),
  );
});
