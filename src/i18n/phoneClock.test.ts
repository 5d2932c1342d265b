/*
 * Checks that a clock time without a locale follows the 24-hour setting, here mocked as on: 15:42
 * stays "15:42".
 */
import { expect, test, vi } from "vitest";
import { formatClock } from "./relativeTime";

vi.mock("@/platform/locale", () => import("@/platform/locale/index.ts"));
vi.mock("expo-localization", () => ({
  getLocales: () => [],
  getCalendars: () => [{ uses24hourClock: true }],
}));

test("clock times follow the phone's own setting, not its region", () => {
  expect(formatClock(new Date(2026, 5, 15, 15, 42))).toBe("15:42");
});
