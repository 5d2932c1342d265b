/*
 * Runs the watcher against the real store and compares each stored value with a direct
 * calculation. The helper moves the user and reads the store right after, so it relies on the
 * subscription reacting synchronously.
 */
import { expect, test } from "vitest";
import { getMagneticDeclination } from "@/geo/declination";
import { destinationPoint } from "@/geo/geodesy";
import { useAppStore } from "@/store/appStore";
import { watchDeclination } from "./declinationWatch";

/**
 * Moves the user this far north of a fixed place; returns whether that computed the declination
 * again.
 */
function isComputedAt(northM: number): boolean {
  const { setState, getState } = useAppStore;
  const position = destinationPoint(60, 10, 0, northM);
  // An impossible marker value: if it survives the move, nothing was computed. Writing it doesn't
  // change the position, so the watcher stays idle.
  setState({ cachedDeclination: -999 });
  setState({ sharedUserLocation: { ...position, accuracy: 5, speed: null, timestamp: 0 } });
  const { cachedDeclination } = getState();
  if (cachedDeclination === -999) return false;
  const expected = getMagneticDeclination(position.latitude, position.longitude);
  expect(cachedDeclination).toBeCloseTo(expected, 5);
  return true;
}

test("the declination follows the user in steps of 5 km", () => {
  const stop = watchDeclination();
  expect([0, 4000, 4999, 5001, 8000, 10_002].map(isComputedAt)).toEqual([
    true,
    false,
    false,
    true,
    false,
    true,
  ]);
  expect(isComputedAt(NaN)).toBe(false);
  stop();
  expect(isComputedAt(50_000)).toBe(false);
});
