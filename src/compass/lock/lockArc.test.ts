/*
 * Checks which labels the arc hides and the direction in which its path is drawn.
 */
import { expect, test } from "vitest";
import { isUnderLockArc, lockArcPath } from "./lockArc";

const LABELS = [320, 340, 350, 10, 20, 40];

// In the first row the arc covers 350 to 20, widened by 4° at both ends.
test.each([
  ["right of the bearing", 20, 350, [350, 10, 20]],
  ["left of it", 350, 10, [350, 10]],
  ["on it", 350.4, 350, []],
  ["without one", 20, null, []],
])("labels under the arc are hidden: %s", (_, headingDeg, lockedDeg, hidden) => {
  expect(LABELS.filter((deg) => isUnderLockArc(deg, headingDeg, lockedDeg))).toEqual(hidden);
});

test("the arc runs the short way from the bearing to the top", () => {
  // If the path doesn't match, the coordinates become NaN and the test fails.
  const [, x, y, sweep] = /^M(\S+) (\S+)A148 148 0 0 (.) 204 56$/.exec(lockArcPath(90)) ?? [];
  expect([Number(x), Number(y)].map(Math.round)).toEqual([56, 204]);
  expect(sweep).toBe("1");
  expect(lockArcPath(-90)).toContain(" 0 0 0 ");
});
