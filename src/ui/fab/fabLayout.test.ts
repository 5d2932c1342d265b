/*
 * Checks the pure layout functions with plain window heights, without rendering a component.
 */
import { expect, test } from "vitest";
import { fabSizes, itemWindow, stackColumns } from "./fabLayout";

/**
 * Without insets, the height alone decides the result.
 */
const window = (height: number) => ({ height, top: 0, bottom: 0 });

// At 360 the button is 51 high, which leaves 360 - 120 - 51 - 16 = 173 for 5 rows of 54.4, hence
// 0.636. At 200 the fit falls below the minimum of 0.6, which then applies.
test("the menu shrinks only where it wouldn't fit", () => {
  expect(fabSizes(window(844), 5)).toEqual({ main: 60, item: 52, gap: 12, scale: 1, columns: 1 });
  const low = fabSizes(window(360), 5);
  expect(low.main).toBeCloseTo(51);
  expect(low.scale).toBeCloseTo(0.85 * 0.636, 2);
  expect(fabSizes(window(200), 7).scale).toBeCloseTo(0.85 * 0.6);
});

test("many items stand in two columns on a low window", () => {
  expect(fabSizes(window(390), 8)).toMatchObject({ columns: 2, scale: expect.closeTo(0.79, 1) });
  expect(stackColumns(["a", "b", "c"], 2)).toEqual([["a"], ["b", "c"]]);
});

// With 7 items the stagger drops from 0.12 to 0.69 / 6 = 0.115, so the last one starts at 0.69;
// its end is capped at 1.
test("items grow one after the other, the nearest first", () => {
  expect(itemWindow(0, 1)).toEqual([0, 0.62]);
  expect(itemWindow(1, 2)[0]).toBeCloseTo(0.12);
  expect(itemWindow(6, 7)).toEqual([0.69, 1]);
});
