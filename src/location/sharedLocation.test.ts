/*
 * Shares two positions in turn through the real store and checks which one remains, for different
 * accuracies, ages and distances.
 */
import { expect, test, vi } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import { useAppStore } from "@/store/appStore";
import { fromLiveFix, sharePosition } from "./sharedLocation";

// Columns after the name: accuracy of the first position in metres, seconds until the second, its
// accuracy, and the distance between them. In the first two rows, 900 m lies within 1500 m plus
// the widened 5 m, while 1700 m doesn't.
test.each([
  ["a rough position after a better one is left out", 5, 60, 1500, 900, false],
  ["beyond both accuracies, the user has moved", 5, 60, 1500, 1700, true],
  ["the user may have moved further than the rough position is off", 5, 300, 200, 100, true],
  ["after ten minutes, the better one is too old", 5, 601, 1500, 100, true],
  ["a coarse position also replaces a better one", 5, 60, 60, 50, true],
  ["a rough position replaces another one", 400, 1, 1500, 100, true],
])("%s", (_, knownM, laterS, nextM, awayM, isReplaced) => {
  vi.useFakeTimers();
  const share = (accuracy: number, distanceM: number) => {
    const at = destinationPoint(47, 8, 90, distanceM);
    sharePosition(fromLiveFix({ coords: { ...at, accuracy }, timestamp: Date.now() }));
    // The two accuracies differ in each row, so the one left in the store tells which position was
    // kept.
    return useAppStore.getState().sharedUserLocation?.accuracy;
  };
  useAppStore.getState().setSharedUserLocation(null);
  expect(share(knownM, 0)).toBe(knownM);
  vi.advanceTimersByTime(laterS * 1000);
  expect(share(nextM, awayM)).toBe(isReplaced ? nextM : knownM);
  vi.useRealTimers();
});
