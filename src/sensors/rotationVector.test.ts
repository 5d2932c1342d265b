/*
 * Checks how interval requests combine and that a late listener still hears the latest reading,
 * using the fake rotation sensor. The requests live in a module-wide map, so the first test
 * releases all of its tags.
 */
import { expect, test } from "vitest";
import { rotationSensor } from "@/platform/rotation/fake";
import { addListener, releaseUpdateInterval, requestUpdateInterval } from "./rotationVector";

test("the shortest requested interval applies until it is released", () => {
  const after = (change: () => void) => {
    change();
    return rotationSensor.intervalMs;
  };
  expect(after(() => requestUpdateInterval("compass", 16))).toBe(16);
  expect(after(() => requestUpdateInterval("cone", 50))).toBe(16);
  // Replaces the 16 of the same tag, which leaves 250 and 50.
  expect(after(() => requestUpdateInterval("compass", 250))).toBe(50);
  expect(after(() => releaseUpdateInterval("never held"))).toBe(50);
  expect(after(() => releaseUpdateInterval("cone"))).toBe(250);
  expect(after(() => releaseUpdateInterval("compass"))).toBe(200);
});

test("a new listener gets the latest reading of a phone at rest", async () => {
  const sample = { qx: 0, qy: 0, qz: 0, qw: 1, accuracy: 2 };
  const first = addListener("onRotationVector", () => {});
  rotationSensor.deliver(sample);
  // addListener stores no sample, so this resolves only if the sensor repeats its latest one to a
  // new listener.
  const heard = await new Promise((resolve) => addListener("onRotationVector", resolve));
  expect(heard).toEqual(sample);
  first.remove();
});
