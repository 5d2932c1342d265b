import { expect, test } from "vitest";
import { gridColumns, hiddenEdges, offsetForTab } from "./iconGrid";

test("the grid has four to six columns", () => {
  expect([0, 300, 432, 5000].map(gridColumns)).toEqual([4, 4, 6, 6]);
});

test("fades show that there are more tabs, and a selected tab is scrolled into view", () => {
  const strip = { contentWidth: 500, width: 300 };
  expect(hiddenEdges({ ...strip, offset: 4 })).toEqual({ left: false, right: true });
  expect(hiddenEdges({ ...strip, offset: 197 })).toEqual({ left: true, right: false });
  expect(offsetForTab({ x: 400, width: 60 }, { ...strip, offset: 0 })).toBe(176);
  expect(offsetForTab({ x: 100, width: 60 }, { ...strip, offset: 200 })).toBe(84);
  expect(offsetForTab({ x: 100, width: 60 }, { ...strip, offset: 40 })).toBe(40);
  expect(offsetForTab({ x: 10, width: 60 }, { ...strip, offset: 40 })).toBe(0);
});
