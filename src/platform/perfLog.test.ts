/*
 * Drives the stall watchdog with a fake clock and compares the exact console lines.
 */
import { expect, test, vi } from "vitest";
import { perfLog, setPerfLogEnabled } from "./perfLog";

test("only stalls above 100 ms are logged, and none from before the start", () => {
  vi.useFakeTimers();
  const log = vi.spyOn(console, "log").mockReturnValue();
  perfLog("GPS", "silent");
  vi.setSystemTime(Date.now() + 60_000);
  setPerfLogEnabled(true);
  for (const lateMs of [0, 100, 101]) {
    // Setting the clock fires no timers, so the next tick seems late by this much: 101 gives 351
    // ms, while 100 is not above the limit.
    vi.setSystemTime(Date.now() + lateMs);
    vi.advanceTimersByTime(250);
  }
  perfLog("GPS", "watching");
  setPerfLogEnabled(false);
  const lines = log.mock.calls.map(([line]) => String(line).replace(/t\+\d+ms/, "t"));
  expect(lines).toEqual([
    '[PLM-PERF] t [BLOCK] stall {"expectedMs":250,"actualMs":351,"lateBy":101}',
    "[PLM-PERF] t [GPS] watching",
  ]);
});
