/*
 * Checks the short names and age labels of map members, a missing name included, and when a label
 * is next due to change.
 */
import { expect, test } from "vitest";
import { nextStaleLabelAt, rallyShortName, rallyStaleLabel } from "./rallyMapMembers";

test.each([
  ["  Ann Example", "Ann"],
  ["李\t小龍", "李"],
  [" ", "k3Xz"],
  [null, "k3Xz"],
])("the short name of %j is %s", (name, short) => {
  expect(rallyShortName(name, "k3XzQ9")).toBe(short);
});

test("a position has an age label only once the next one is due", () => {
  const [at, minute] = [1e12, 60_000];
  expect(rallyStaleLabel(at, at + 5 * minute - 1)).toBeNull();
  expect(rallyStaleLabel(at, at + 5 * minute)).toBe("5m");
  expect(rallyStaleLabel(at, at + 5 * minute, 10 * minute)).toBeNull();
  expect(rallyStaleLabel(null, at)).toBeNull();
  // At age 5.4 the label still rounds to 5 and changes at 5.5; at 7 it changes at 7.5.
  expect(
    [0, 5, 5.4, 5.5, 7].map((age) => (nextStaleLabelAt(at, at + age * minute) - at) / minute),
  ).toEqual([5, 5.5, 5.5, 6.5, 7.5]);
});
