/*
 * Drives watchInterference with fake magnetometers and fake timers and checks the flags and
 * strengths it hands out. `begin` starts a watch and gathers what its callbacks receive; `hold`
 * then plays time forward, feeding it fields and accuracy reports. The expected delays depend on
 * performance.now() moving with the fake timers, since the watch measures with it. Each test stops
 * its watch at the end, because the fakes are shared between tests.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { magnetometer, uncalibratedMagnetometer } from "@/platform/magnetometer/fake";
import { NO_INTERFERENCE, watchInterference } from "./interferenceWatch";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

function begin() {
  const strength = { current: null as number | null };
  const raw = { current: null as number | null };
  const seen = { flags: NO_INTERFERENCE, strengths: [] as (number | null)[][] };
  const watch = watchInterference(
    strength,
    raw,
    (flags) => (seen.flags = flags),
    (...strengths) => seen.strengths.push(strengths),
  );
  /** Reports the same strength and accuracy for a while. */
  const hold = (strengthUt: number, forMs: number, accuracy = 3) => {
    // The clock moves before each report, so a new state counts from 100 ms into its hold. A field
    // comes at every second step, matching the 200 ms interval, and ahead of the accuracy report,
    // which evaluates the stored strength.
    for (let ms = 0; ms < forMs; ms += 100) {
      vi.advanceTimersByTime(100);
      if (ms % 200 === 0) magnetometer.deliver({ x: 0, y: -strengthUt, z: 0 });
      watch.reportRotationAccuracy(accuracy);
    }
  };
  return { watch, strength, raw, seen, hold };
}

test("interference is reported after two seconds and ends at once", () => {
  const { watch, seen, hold } = begin();
  watch.reportRotationAccuracy(3);
  hold(17.9, 1900);
  hold(25, 200);
  expect(seen.flags.isInterfered).toBe(false);
  // 75 is first reported at 2200 ms. The last report of this hold, at 4100 ms, comes 1900 ms
  // later; the next one, at 4200 ms, completes the 2000 ms.
  hold(75, 2000);
  expect(seen.flags.isInterfered).toBe(false);
  hold(75, 100);
  expect(seen.flags.isInterfered).toBe(true);
  // 70 and, below, 18 are the limits themselves, which still count as normal.
  hold(70, 100);
  expect(seen.flags.isInterfered).toBe(false);
  hold(18, 3000);
  expect(seen.flags.isInterfered).toBe(false);
  watch.stop();
});

test("an unreliable sensor asks for calibration until its first better report", () => {
  const { watch, seen, hold } = begin();
  hold(45, 2100, 0);
  expect(seen.flags).toEqual({ ...NO_INTERFERENCE, needsCalibration: true });
  watch.reportRotationAccuracy(1);
  expect(seen.flags.needsCalibration).toBe(false);
  watch.stop();
});

test("a lasting change of the field is reported once, for six seconds", () => {
  const { watch, seen, hold } = begin();
  hold(45, 4000);
  hold(52, 10_000);
  expect(seen.flags.fieldChanged, "7 µT are no change").toBe(false);
  hold(45, 20_000);
  hold(62, 4000);
  expect(seen.flags.fieldChanged).toBe(false);
  hold(62, 3000);
  expect(seen.flags.fieldChanged).toBe(true);
  // The display timer started during the previous hold, so it runs out within this one.
  hold(62, 6000);
  expect(seen.flags.fieldChanged).toBe(false);
  hold(62, 20_000);
  expect(seen.flags.fieldChanged, "the new field is the normal one").toBe(false);
  watch.stop();
});

test("the latest strengths are readable until the watch ends", () => {
  const { watch, strength, raw, seen } = begin();
  magnetometer.deliver({ x: 3, y: 4, z: 0 });
  uncalibratedMagnetometer.deliver({ x: 0, y: 0, z: 60 });
  magnetometer.deliver({ x: 0, y: 0, z: Number.NaN });
  magnetometer.deliver({ x: 0, y: 6, z: 8 });
  // The uncalibrated reading makes no call of its own and the NaN one is dropped, which leaves two
  // calls.
  expect(seen.strengths).toEqual([
    [5, null],
    [10, 60],
  ]);
  expect([strength.current, raw.current, magnetometer.intervalMs]).toEqual([10, 60, 200]);
  watch.stop();
  expect([strength.current, raw.current, magnetometer.isRunning]).toEqual([null, null, false]);
});
