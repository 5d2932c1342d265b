/*
 * Checks the arithmetic behind the icon grid and its tab strip with plain numbers, without
 * rendering anything.
 */
import { expect, test } from "vitest";
import { gridColumns, hiddenEdges, offsetForTab } from "./iconGrid";

test("the grid has four to six columns", () => {
  // 300 px would fit 4 columns of 72 px, 432 px exactly 6; 0 and 5000 reach the limits.
  expect([0, 300, 432, 5000].map(gridColumns)).toEqual([4, 4, 6, 6]);
});

const STRIP = { contentWidth: 500, width: 300 };

test("fades show that there are more tabs", () => {
  // The strip can scroll by 500 − 300 = 200 px. An offset of 4 still counts as the start, and at
  // 197 the remaining 3 px count as the end.
  expect(hiddenEdges({ ...STRIP, offset: 4 })).toEqual({ left: false, right: true });
  expect(hiddenEdges({ ...STRIP, offset: 197 })).toEqual({ left: true, right: false });
});

test.each([
  ["in view", 100, 40, 40, 40],
  ["beyond the right edge", 280, 0, 264, 56],
  ["beyond the left edge", 100, 200, 84, 0],
  ["the first one", 10, 40, 0, 0],
])("a selected tab %s is scrolled to where reading starts", (_, x, offset, ltr, rtl) => {
  // For the tab at 280, the targets are 280 − 16 = 264 from the left and 280 + 60 + 16 − 300 = 56
  // from the right. For the one at 10, both are negative and become 0.
  const to = (isRtl: boolean) => offsetForTab({ x, width: 60 }, { ...STRIP, offset }, isRtl);
  expect([to(false), to(true)]).toEqual([ltr, rtl]);
});
