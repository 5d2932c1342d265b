import { expect, test, vi } from "vitest";
import { setAppState } from "@/platform/appState/fake";
import { readPressureSoon } from "./readPressureSoon";

test("a new pin waits half a second for the air pressure, and not at all in the background", async () => {
  vi.useFakeTimers();
  const found = vi.fn();
  void readPressureSoon().then(found);
  await vi.advanceTimersByTimeAsync(499);
  expect(found).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect(found).toHaveBeenCalledWith(null);

  void readPressureSoon().then(found);
  setAppState("background");
  await vi.advanceTimersByTimeAsync(0);
  expect(found).toHaveBeenCalledTimes(2);
});
