/*
 * Stretches a few heights into a line of 101 columns and checks which of the three label places is
 * chosen for each end of the range.
 */
import { expect, test } from "vitest";
import { labelStartPx } from "./labelStart";

const range = { min: 0, max: 100 };
const size = { width: 300, height: 100 };
const side = (end: "top" | "bottom", heights: number[]) => {
  const columns = Array.from({ length: 101 }, (_, i) => {
    const at = (i / 100) * (heights.length - 1);
    const from = Math.floor(at);
    const [a, b] = [heights[from]!, heights[from + 1] ?? heights[from]!];
    return a + (b - a) * (at - from);
  });
  // Five characters take 31 px, so the possible starts are 8.8, 134.5 and 260.2 px. The limits 50
  // and 200 tell them apart.
  const px = labelStartPx(end, "920 m", { columns, range, ...size });
  return px < 50 ? "start" : px < 200 ? "middle" : "end";
};

test.each([
  ["a summit in the middle", [0, 100, 0], "start", "middle"],
  ["a climb", [0, 100], "start", "end"],
  ["a descent", [100, 0], "end", "start"],
  ["a valley", [100, 0, 100], "middle", "start"],
  ["level ground", [50, 50], "start", "start"],
])("the line doesn't cross the labels of %s", (_, heights, top, bottom) => {
  expect([side("top", heights), side("bottom", heights)]).toEqual([top, bottom]);
});
