/*
 * Checks the wording of both captions at a fixed time, mainly where one unit gives way to the
 * next.
 */
import { expect, test } from "vitest";
import { i18n } from "@/i18n";
import { examplePin } from "@/store/examplePin";
import type { TrashedPin } from "@/store/types";
import { temporaryCaption, trashCaption } from "./captions";

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
const DAY_MS = 24 * HOUR_MS;
const NOW = 1e12;

// Remaining time is rounded down: one millisecond under an hour reads 59m. A full day stays in
// hours, and a time already past reads as soon.
test.each([
  [HOUR_MS - 1, "Auto-deletes in 59m"],
  [HOUR_MS, "Auto-deletes in 1h"],
  [DAY_MS, "Auto-deletes in 24h"],
  [4 * MINUTE_MS, "Auto-deletes soon"],
  [-1, "Auto-deletes soon"],
])("a temporary pin with %i ms left", (leftMs, caption) => {
  expect(temporaryCaption(NOW + leftMs, NOW, i18n.t)).toBe(caption);
});

// With 30 days of retention, a pin trashed 29 days and 1 hour ago has 23 hours left.
test.each([
  [0, "Will be permanently deleted in 30d"],
  [29 * DAY_MS + HOUR_MS, "Will be permanently deleted in 23h"],
  [30 * DAY_MS - 3 * MINUTE_MS, "Will be permanently deleted soon"],
  [undefined, null],
])("a pin trashed %s ms ago", (agoMs, caption) => {
  const deletedAt = agoMs === undefined ? undefined : NOW - agoMs;
  expect(trashCaption({ ...examplePin(), deletedAt } as TrashedPin, NOW, i18n.t)).toBe(caption);
});
