/*
 * Pins the summary line at its rounding edges: just under a minute, just under a megabyte, and an
 * hour whose seconds are dropped.
 */
import { expect, test } from "vitest";
import { logSummary } from "./logTexts";

const info = { name: "gps-2025-06-01_090502.jsonl", startedAt: null };

test.each([
  [59_400, 0, 400, "59s · 0 fixes · 1 KB"],
  [59_600, 1, 999_999, "1m 0s · 1 fixes · 1000 KB"],
  [3_725_000, 900, 1_000_000, "1h 2m · 900 fixes · 1.0 MB"],
])("%i ms, %i positions, %i bytes", (durationMs, fixCount, sizeBytes, summary) => {
  expect(logSummary({ ...info, durationMs, fixCount, sizeBytes })).toBe(summary);
});
