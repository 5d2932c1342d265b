/*
 * Runs the watchdog on fake timers against the real app store, with the publish module mocked, and
 * checks on which ticks the foreground fix goes out. The watchdog starts before the test and is
 * stopped after it.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { fromLiveFix } from "@/location/sharedLocation";
import { fixAt } from "@/platform/location/fake";
import { publishRallyPosition } from "@/rally/sharing/publish";
import { useAppStore } from "@/store/appStore";
import { startWatchdog } from "./watchdog";

vi.mock("@/rally/sharing/publish", () => ({
  awaitsBetterFix: () => false,
  // The last publish counts as long ago, so the interval between publishes doesn't hold a tick
  // back.
  getLastRallyPublishAt: () => 0,
  publishRallyPosition: vi.fn(),
}));

let stop: () => void;
beforeEach(() => {
  // Must come before `startWatchdog`, whose interval would otherwise run on the real clock.
  vi.useFakeTimers();
  vi.spyOn(console, "log").mockImplementation(() => {});
  stop = startWatchdog();
});
afterEach(() => {
  stop();
  vi.useRealTimers();
});

test("without deliveries the foreground fix is published, but not a replayed one", () => {
  const { setSharedUserLocation, setDevGpsReplayFile } = useAppStore.getState();
  setSharedUserLocation(fromLiveFix(fixAt(46.5, 7.9)));
  setDevGpsReplayFile("walk.jsonl");
  vi.advanceTimersByTime(20_000);
  expect(publishRallyPosition).not.toHaveBeenCalled();
  setDevGpsReplayFile(null);
  vi.advanceTimersByTime(10_000);
  expect(publishRallyPosition).toHaveBeenCalled();
});
