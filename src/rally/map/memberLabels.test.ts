/*
 * Checks the short names on the map and the moments at which the age of a position appears and
 * changes.
 */
import { expect, test } from "vitest";
import { nextAgeAt, rallyShortName, staleAgeMs } from "./memberLabels";

test.each([
  ["  Ann Example", "Ann"],
  ["李\t小龍", "李"],
  [" ", "k3Xz"],
])("on the map %j is called %s", (name, short) => {
  expect(rallyShortName(name, "k3XzQ9")).toBe(short);
});

test("a position has an age label only once the next one is due", () => {
  const [at, minute] = [1e12, 60_000];
  expect(staleAgeMs(at, at + 5 * minute - 1)).toBeNull();
  expect(staleAgeMs(at, at + 5 * minute)).toBe(5 * minute);
  expect(staleAgeMs(at, at + 5 * minute, 10 * minute)).toBeNull();
  expect(staleAgeMs(null, at)).toBeNull();
  // In minutes: at age 0 the interval of 5 wins; from 5.5 the rounded text next changes at 6.5.
  expect(
    [0, 5, 5.4, 5.5, 7].map((age) => (nextAgeAt(at, at + age * minute) - at) / minute),
  ).toEqual([5, 5.5, 5.5, 6.5, 7.5]);
});
