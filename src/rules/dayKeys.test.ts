/*
 * Checks that day keys, shifts and the time to midnight follow the local calendar.
 */
import { expect, test } from "vitest";
import { localDayKey, msUntilLocalMidnight, shiftDayKey } from "./dayKeys";

test("a day lasts from local midnight to local midnight", () => {
  const midnight = new Date(2024, 2, 7).getTime();
  expect(localDayKey(midnight)).toBe("2024-03-07");
  expect(localDayKey(midnight - 1)).toBe("2024-03-06");
  expect(msUntilLocalMidnight(midnight - 1)).toBe(1);
  expect(msUntilLocalMidnight(midnight)).toBe(new Date(2024, 2, 8).getTime() - midnight);
});

// The cases cross a leap day, a year's end and the two weekends of 2025 on which European clocks
// change, where adding 24 hours per day could go wrong.
test.each([
  ["2024-03-01", -1, "2024-02-29"],
  ["2024-12-31", 1, "2025-01-01"],
  ["2025-03-29", 2, "2025-03-31"],
  ["2025-10-25", 2, "2025-10-27"],
])("%s and %i days is %s", (dayKey, days, shifted) => {
  expect(shiftDayKey(dayKey, days)).toBe(shifted);
});
