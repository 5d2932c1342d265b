/*
 * Tests the wording of ages, remaining times and calendar days at the edges of their units,
 * against a fixed noon in local time.
 */
import { expect, test } from "vitest";
import { i18n } from "@/i18n";
import {
  calendarDaysUntil,
  endsInValue,
  formatDateAndTime,
  formatRelativeTime,
  formatTimeRemaining,
} from "./relativeTime";

const [MIN, HOUR, DAY] = [60_000, 3_600_000, 86_400_000];
const NOW = new Date(2026, 5, 15, 12).getTime();

test.each([
  [-5000, "Just now"],
  [MIN - 1, "Just now"],
  [HOUR - 1, "59m ago"],
  [DAY - 1, "23h ago"],
  [2 * DAY - 1, "Yesterday"],
  [7 * DAY - 1, "6d ago"],
  [7 * DAY, "Jun 8"],
  [365 * DAY, "Jun 15, 2025"],
])("an age of %d ms reads %s", (age, text) => {
  expect(formatRelativeTime(NOW - age, NOW, i18n.t, "en-US")).toBe(text);
});

// The long form rounds down and the short one rounds to the nearest unit: 59.5 minutes give "59m
// left" but "1h", and 24.5 hours give "1d left" but "1d 1h".
test.each([
  [-1, "Expires soon", null],
  [29_999, "Expires soon", "0m"],
  [5 * MIN, "5m left", "5m"],
  [59.5 * MIN, "59m left", "1h"],
  [24.5 * HOUR, "1d left", "1d 1h"],
  [47.5 * HOUR, "1d left", "2d"],
])("%d ms before the end", (left, long, short) => {
  expect(formatTimeRemaining(NOW + left, NOW, i18n.t)).toBe(long);
  expect(endsInValue(NOW + left, NOW)).toBe(short);
});

test("calendar days count midnights, also across daylight saving time", () => {
  const at = (month: number, day: number, hour: number) =>
    new Date(2026, month, day, hour).getTime();
  expect(calendarDaysUntil(at(5, 16, 0), at(5, 15, 23))).toBe(1);
  expect(calendarDaysUntil(at(5, 15, 23), at(5, 15, 0))).toBe(0);
  // Where clocks go forward on 29 March, these midnights are 47 hours apart; 1.96 days round to 2.
  expect(calendarDaysUntil(at(2, 30, 1), at(2, 28, 1))).toBe(2);
  expect(formatDateAndTime(at(0, 2, 15), NOW, "en-US", "en-US").date).toBe("Jan 2");
});
