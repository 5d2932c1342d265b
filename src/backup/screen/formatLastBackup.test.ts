/*
 * Checks the wording at the limits between units, and for a time in the future.
 */
import { expect, test } from "vitest";
import { i18n } from "@/i18n";
import { formatLastBackup } from "./formatLastBackup";

/**
 * Noon in local time; months count from 0, so 6 is July.
 */
const NOW = new Date(2026, 6, 20, 12).getTime();
const [SECOND, HOUR, DAY] = [1000, 3_600_000, 86_400_000];

test.each([
  [45 * SECOND, "just now"],
  [90 * SECOND, "2m ago"],
  [23 * HOUR + 40 * 60 * SECOND, "Yesterday"],
  [6 * DAY, "6d ago"],
  [8 * DAY, "Jul 12, 2026"],
  [-HOUR, "just now"],
])("a backup %i ms old", (age, text) => {
  expect(formatLastBackup(NOW - age, NOW, i18n.t, "en-US")).toBe(text);
});
