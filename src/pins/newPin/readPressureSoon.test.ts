/*
 * Checks with fake timers how long readPinPressure holds up a save, and when it doesn't wait at
 * all.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { setAppState } from "@/platform/appState/fake";
import { readPinPressure } from "./readPressureSoon";

beforeEach(() => void vi.useFakeTimers());

test("a new pin waits half a second for the air pressure, and not at all in the background", async () => {
  const found = vi.fn();
  void readPinPressure(null).then(found);
  // 499 ms and then 1 ms more pin the limit to exactly 500 ms.
  await vi.advanceTimersByTimeAsync(499);
  expect(found).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect(found).toHaveBeenCalledWith(null);

  void readPinPressure(null).then(found);
  setAppState("background");
  // Advancing by 0 ms runs pending promise callbacks without reaching the timeout, so the second
  // call can only come from the change to the background.
  await vi.advanceTimersByTimeAsync(0);
  expect(found).toHaveBeenCalledTimes(2);
});

test("a pasted or seeded place doesn't get the air pressure of the phone's own", async () => {
  const found = vi.fn();
  // An object without pressureAtSave still counts as a fixed place, so the result is null and not
  // a reading.
  void readPinPressure({}).then(found);
  await vi.advanceTimersByTimeAsync(0);
  expect(found, "without waiting for a reading").toHaveBeenCalledWith(null);
});
