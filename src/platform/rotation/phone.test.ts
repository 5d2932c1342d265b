/*
 * Tests the rotation sensor for phones against a fake native module. The mock stores the listener
 * that the sensor registers in `phone.send`, so a test plays the hardware by calling it with a
 * reading. Timers are faked, so the wait for a lost sensor passes at once.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { rotationSensor } from "./index.ts";
import type { RotationVectorSample } from "./types";

const phone = vi.hoisted(() => ({ send: (_reading: object) => {} }));

vi.mock("expo", () => ({
  requireOptionalNativeModule: () => ({
    addListener(_event: string, listener: typeof phone.send) {
      phone.send = listener;
      return { remove() {} };
    },
  }),
}));

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const FLAT_FACING_NORTH = { qx: 0, qy: 0, qz: 0, qw: 1 };

test("the attitude is that of the rotated screen, the accuracy that of the compass", () => {
  const samples: RotationVectorSample[] = [];
  const stop = rotationSensor.listen((sample) => samples.push(sample));
  phone.send({ ...FLAT_FACING_NORTH, accuracy: 1, screenAngleDeg: 90 });
  stop();
  const half = expect.closeTo(Math.SQRT1_2);
  // Holding the screen at 90° turns the identity by -90° about z: qz = sin(-45°) ≈ -0.707, qw =
  // cos(45°) ≈ 0.707.
  expect(samples).toEqual([
    { qx: 0, qy: 0, qz: expect.closeTo(-Math.SQRT1_2), qw: half, accuracy: 1 },
  ]);
});

test("a sensor without readings counts as lost", () => {
  const onLost = vi.fn();
  const stop = rotationSensor.listen(() => {}, onLost);
  for (let second = 0; second < 10; second++) {
    phone.send({ ...FLAT_FACING_NORTH, accuracy: 3, screenAngleDeg: 0 });
    vi.advanceTimersByTime(1000);
  }
  expect(onLost).not.toHaveBeenCalled();
  // The last reading is already 1 s old here, so this makes 5 s of silence.
  vi.advanceTimersByTime(4000);
  expect(onLost).toHaveBeenCalled();
  stop();
});
