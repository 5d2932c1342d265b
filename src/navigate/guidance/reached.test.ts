/*
 * Runs series of distances through `nextProgress` and checks whether the target ends up reached.
 */
import { expect, test } from "vitest";
import { nextProgress, INITIAL_PROGRESS } from "./reached";

// The start at 4 m is already within the 5 m limit, which rules out a later arrival; an error of 8
// m exceeds the 7 m allowed.
test.each([
  ["walks up to the target", [40, 6, 4.9], 5, true],
  ["stops before it", [40, 6], 5, false],
  ["was there from the start", [4, 1], 5, false],
  ["comes close with a poor signal", [40, 1], 8, false],
  ["reaches it and walks on", [40, 2, 60], 3, true],
])("reached if the user %s", (_, distancesM, sigmaM, expected) => {
  const end = distancesM.reduce(
    (before, distanceM) => nextProgress(before, { distanceM, sigmaM, nearM: 4 }),
    INITIAL_PROGRESS,
  );
  expect(end.hasReached).toBe(expected);
});
