/*
 * Checks the slider's arithmetic without rendering: touches and keys to values, and values to
 * track segments and dots. With the range from -10 to 10 on 220 px, the thumb travels 200 px, so a
 * step is 10 px and zero lies at 110.
 */
import { expect, test } from "vitest";
import { sliderDots, sliderSegments, sliderValueAfter, sliderValueAt } from "./sliderGeometry";

const TRIM = { min: -10, max: 10, step: 1 };

// An offset of 25 px is 2.5 steps. `Math.round` rounds halves up, so it gives -2 on the left but 3
// on the right.
test.each([
  [0, -10],
  [9, -10],
  [110, 0],
  [110 - 12, -1],
  [110 - 25, -2],
  [110 + 25, 3],
  [211, 10],
  [900, 10],
])("a touch at %d px of 220 gives %d", (x, value) => {
  // `Object.is` distinguishes 0 from -0, which would be shown with its sign.
  expect(Object.is(sliderValueAt(x, TRIM, 220), value)).toBe(true);
});

// The touch at 0 means 5, which rounds up to 10; the touch at 120 means 52, which rounds down to
// 50.
test("steps are whole multiples, held inside the range", () => {
  const range = { min: 5, max: 52, step: 10 };
  expect([0, 60, 120].map((x) => sliderValueAt(x, range, 120))).toEqual([10, 30, 50]);
});

test.each([
  ["ArrowRight", 3, 4],
  ["ArrowDown", -10, -10],
  ["increment", 9.6, 10],
  ["Home", 3, -10],
  ["End", 3, 10],
  ["Enter", 3, null],
])("%s at %d gives %s", (order, value, next) => {
  expect(sliderValueAfter(order, value, TRIM, false)).toBe(next);
});

test("the arrow keys follow the reading direction", () => {
  expect(sliderValueAfter("ArrowRight", 3, TRIM, true)).toBe(2);
});

// At 5 the thumb is at 160. It keeps 6 px free on both sides, giving 154 and 166, and the inactive
// part stops 4 px before zero, at 106.
test.each([
  [0, ["start 0-104", "end 116-220"]],
  [5, ["start 0-106", "end 166-220", "active 110-154"]],
  [-5, ["start 0-54", "end 110-220", "active 66-106"]],
  [10, ["start 0-106", "end 216-220", "active 110-204"]],
])("the track with value %d", (value, segments) => {
  const drawn = sliderSegments(value, TRIM, 220).map(
    ({ from, to, active, end }) => `${active ? "active" : end} ${from}-${to}`,
  );
  expect(drawn).toEqual(segments);
});

test("dots are hidden under the thumb and at the zero point", () => {
  const dots = sliderDots(3, { min: 0, max: 5, step: 1 }, 220);
  expect(dots.map((dot) => `${dot.value}${dot.active ? "*" : ""}`)).toEqual(["1*", "2*", "4", "5"]);
});
