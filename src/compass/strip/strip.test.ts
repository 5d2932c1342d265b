import { expect, test } from "vitest";
import { formatDeclination } from "./formatDeclination";
import { isOnTarget, stripOffset } from "./stripGeometry";

test("a bearing stands right of the middle when it lies clockwise of the heading", () => {
  expect([0, 350, 180].map((deg) => stripOffset(-10, deg))).toEqual([40, 0, -680]);
  expect(stripOffset(359.6, 0)).toBeCloseTo(1.6);
});

test("the target is found from inside 4° and kept until past 9°", () => {
  expect([4, 3.9, 356.1].map((deg) => isOnTarget(false, deg, 0))).toEqual([false, true, true]);
  expect([9, 9.1].map((deg) => isOnTarget(true, deg, 0))).toEqual([true, false]);
});

test("a declination names its side unless it rounds to none", () => {
  expect([0.04, 13.4, -2.5].map(formatDeclination)).toEqual([
    { magnitude: "0.0°", hemisphere: null },
    { magnitude: "13.4°", hemisphere: "e" },
    { magnitude: "2.5°", hemisphere: "w" },
  ]);
});
