/*
 * Checks the circle's geometry in a 400 by 800 window and the path's text for radius 100.
 */
import { expect, test } from "vitest";
import { cookieCircle, cookiePath } from "./cookieShape";

test("the cookie's edge crosses the window's top and right edges", () => {
  const { cx, cy, radius } = cookieCircle(400, 800);
  expect([cx, cy]).toEqual([-360, 680]);
  expect(radius).toBeCloseTo(809.9, 1);
  // The point halfway down the right edge, (400, 400), lies on the circle.
  expect(Math.hypot(400 - cx, 400 - cy)).toBeCloseTo(radius, 6);
  expect(cookiePath(100).match(/C/g)).toHaveLength(54);
  expect(cookiePath(100)).toMatch(/^M 109\.00,0\.00 C .* 109\.00,-?0\.00 Z$/);
});
