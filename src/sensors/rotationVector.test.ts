import { expect, test } from "vitest";
import { rotationSensor } from "@/platform/rotation/fake";
import { releaseUpdateInterval, requestUpdateInterval, setUpdateInterval } from "./rotationVector";

test("the fastest reader sets the pace, until it lets go", () => {
  const after = (change: () => void) => {
    change();
    return rotationSensor.intervalMs;
  };
  expect(after(() => requestUpdateInterval("compass", 16))).toBe(16);
  expect(after(() => requestUpdateInterval("cone", 50))).toBe(16);
  expect(after(() => requestUpdateInterval("compass", 250))).toBe(50);
  expect(after(() => setUpdateInterval(33))).toBe(33);
  expect(after(() => releaseUpdateInterval("never held"))).toBe(33);
  expect(after(() => releaseUpdateInterval("cone"))).toBe(250);
  expect(after(() => releaseUpdateInterval("compass"))).toBe(200);
});
