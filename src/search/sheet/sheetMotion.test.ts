/*
 * Checks the pure functions behind the sheet's movement with tables of heights, speeds and
 * touches, without rendering a sheet.
 */
import { expect, test } from "vitest";
import { decideMapSheetDrag, draggedHeight, keyboardLift, settledIndex } from "./sheetMotion";

const SNAPS = [100, 300, 700];

// Beyond the snaps a quarter of the excess counts: 800 gives 700 + 100 × 0.25 = 725, and 60 gives
// 100 − 40 × 0.25 = 90.
test.each([
  ["within its snaps it follows the finger", 450, 450],
  ["above the highest it follows a quarter of the way", 800, 725],
  ["below the lowest as well", 60, 90],
])("%s", (_, wanted, height) => expect(draggedHeight(wanted, SNAPS)).toBe(height));

// Speed counts for 0.15 s, so −2000 adds 300 px: from 300 the sheet aims at 600, which is nearest
// to 700. At 200 both neighbours are equally far and the lower one wins.
test.each([
  ["halfway between two, the lower one", 200, 0, 0],
  ["just above, the upper one", 201, 0, 1],
  ["a fling upwards goes on", 100, -2000, 1],
  ["a strong one skips a snap", 300, -2000, 2],
  ["a fling downwards", 700, 5000, 0],
])("a release %s", (_, height, speedY, index) =>
  expect(settledIndex(height, speedY, SNAPS)).toBe(index),
);

// With a ceiling of 600, a sheet at 500 has room for 100 of the 276 px.
test.each([
  ["the keyboard raises a low sheet above it", 276, 200, 276],
  ["but none above its ceiling", 276, 500, 100],
  ["nor one that has passed it", 276, 625, 0],
])("%s", (_, covered, height, lift) => expect(keyboardLift(covered, height, 600)).toBe(lift));

test.each([
  [{ dy: 10 }, "wait"],
  [{ dy: -11 }, "drag"],
  [{ dx: 30, dy: 20 }, "leave"],
  [{ dy: -11, scrolls: true }, "leave"],
  [{ dy: 11, scrolls: true, scrollY: 5 }, "leave"],
  [{ dy: 11, scrolls: true }, "drag"],
  [{ dy: -11, scrolls: true, isOnList: false }, "drag"],
])("a touch that moves by %o: %s", (touch, decision) => {
  // A resting touch on a list that doesn't scroll; each row overrides just what it tests.
  const still = { dx: 0, isOnList: true, scrolls: false, scrollY: 0 };
  expect(decideMapSheetDrag({ ...still, ...touch })).toBe(decision);
});
