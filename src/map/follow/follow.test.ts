/*
 * Runs `followUser` on fake time with fixes put into the app store, then steps the follow zoom by
 * hand in ticks of 250 ms.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import { useAppStore } from "@/store/appStore";
import { type DisplayedUser, followUser } from "./followUser";
import { nextFollowZoom, restingZoom, zoomAt } from "./followZoomRun";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

function fixAt(alongM: number) {
  const at = destinationPoint(47, 8, 90, alongM);
  const motion = { speed: 10, course: 90, courseAccuracy: 5, accuracy: 5, timestamp: 0 };
  useAppStore.getState().setSharedUserLocation({ ...at, ...motion });
}

test("a followed user moves at once with a fix, and four times a second between fixes", () => {
  fixAt(0);
  const shown: DisplayedUser[] = [];
  const stop = followUser({ route: null, smooth: true }, (user) => shown.push(user));
  // Following starts by handling the fix already in the store, before any tick.
  expect(shown).toHaveLength(1);
  vi.advanceTimersByTime(1100);
  // Ticks at 250, 500, 750 and 1000 ms add four reports to the first.
  expect(shown).toHaveLength(5);
  fixAt(11);
  expect(shown).toHaveLength(6);
  // Stopping reports RAW_POSITION once more, so the reports are counted before it. The shared
  // timer ends with its last listener.
  stop();
  expect(vi.getTimerCount()).toBe(0);
});

test("the zoom ignores small changes of its target and follows larger ones exactly", () => {
  const resting = restingZoom(18, 0);
  // 0.08 is within the dead band of 0.1: only the time advances, which keeps the next step's
  // duration right.
  expect(nextFollowZoom(resting, 17.92, 250)).toEqual({ ...resting, atMs: 250 });

  let zoom = resting;
  let steps = 0;
  do {
    const predicted = zoomAt(zoom, zoom.atMs + 250);
    const next = nextFollowZoom(zoom, 16, zoom.atMs + 250);
    // The camera is sent ahead to the predicted zoom, which has to be close to the next one.
    expect(Math.abs(next.zoom - predicted)).toBeLessThan(0.02);
    zoom = next;
  } while (zoom.running && ++steps < 400);
  // Exact equality holds because the last step, once within 0.005, returns the target itself. The
  // limit of 400 steps keeps a zoom that never settles from looping forever.
  expect(zoom).toEqual(restingZoom(16, zoom.atMs));
});
