/*
 * Checks `scoreColor` on both sides of its limits, 70 and 40, by day and by night.
 */
import { expect, test } from "vitest";
import type { M3Colors } from "@/theme/types";
import { scoreColor } from "./scoreColor";

/**
 * One letter per colour shows which was picked.
 */
const day = { primary: "p", error: "e", onSurfaceVariant: "v", nightMode: false } as M3Colors;

test.each([
  [70, "#43a047", "p"],
  [69, "v", "v"],
  [40, "v", "v"],
  [39, "e", "e"],
])("%i%% is %s by day and %s by night", (percent, byDay, byNight) => {
  expect(scoreColor(percent, day)).toBe(byDay);
  expect(scoreColor(percent, { ...day, nightMode: true })).toBe(byNight);
});
