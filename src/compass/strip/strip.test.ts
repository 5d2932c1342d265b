/*
 * Pins down the signs, wrap-around and limits of the strip's geometry and the wording of the
 * declination, with plain numbers and no rendering.
 */
import { expect, test } from "vitest";
import { formatDeclination } from "./formatDeclination";
import { isOnTarget, stripOffset } from "./stripGeometry";

test("bearings clockwise of the heading are to the right of the centre", () => {
  // From a heading of -10°, bearing 180° is 190° clockwise but 170° the other way, so the shorter
  // turn gives -170 × 4 = -680 px.
  expect([0, 350, 180].map((deg) => stripOffset(-10, deg))).toEqual([40, 0, -680]);
  expect(stripOffset(359.6, 0)).toBeCloseTo(1.6);
});

test("the phone points at the target from less than 4° until more than 9° away", () => {
  expect([4, 3.9, 356.1].map((deg) => isOnTarget(false, deg, 0))).toEqual([false, true, true]);
  expect([9, 9.1].map((deg) => isOnTarget(true, deg, 0))).toEqual([true, false]);
});

test("a declination is east or west unless it rounds to 0", () => {
  expect([0.04, 13.4, -2.5].map(formatDeclination)).toEqual([
    { magnitude: "0.0°", hemisphere: null },
    { magnitude: "13.4°", hemisphere: "cardinals.e" },
    { magnitude: "2.5°", hemisphere: "cardinals.w" },
  ]);
});
