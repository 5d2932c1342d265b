/*
 * Checks the tab bar's metrics at and around their limits.
 */
import { expect, test } from "vitest";
import { tabBarBottomGap, tabBarClearance, tabBarScale } from "./tabMetrics";

test("the tab bar shrinks on low windows and keeps clear of the system's edge", () => {
  expect([900, 750, 600, 300].map(tabBarScale)).toEqual([1, 1, 0.8, 0.8]);
  // At an inset of 24, 24 + 16 just equals the minimum of 40.
  expect([0, 24, 30].map(tabBarBottomGap)).toEqual([40, 40, 46]);
  // 40 + (48 + 2 × 8) × 1 = 104.
  expect(tabBarClearance(900, 0)).toBe(104);
});
