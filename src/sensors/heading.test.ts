import { expect, test, vi } from "vitest";
import { attitudeFromAngles } from "@/platform/rotation/attitude";
import { rotationSensor } from "@/platform/rotation/fake";
import { useAppStore } from "@/store/appStore";
import { followDeviceHeading } from "./deviceHeading";
import { createUnwrapper, magneticHeading, quaternionToHeading, toTrueHeading } from "./heading";

const HALF = Math.SQRT1_2;
const FLAT = { qx: 0, qy: 0, qz: 0, qw: 1, accuracy: 3 };

test.each([
  ["flat, its top to the north", [0, 0, 0, 1], 0],
  ["flat, its top to the east", [0, 0, -HALF, HALF], 90],
  ["upright, its back to the north", [HALF, 0, 0, HALF], 0],
  ["upright, its back to the west", [0.5, 0.5, 0.5, 0.5], 270],
  ["rolled to a side halfway up: both directions count", [0.5291, 0.1465, 0.0933, 0.8306], 350.88],
] as const)("heading of a phone %s", (_, [qx, qy, qz, qw], heading) => {
  expect(quaternionToHeading(qx, qy, qz, qw)).toBeCloseTo(heading, 1);
});

test("the heading stays when the phone is raised, and turns with a page held sideways", () => {
  const rad = Math.PI / 180;
  for (const [screenAngle, expected] of [
    [0, 40],
    [90, 130],
    [-90, 310],
    [180, 220],
  ] as const) {
    const { qx, qy, qz, qw } = attitudeFromAngles(-40 * rad, 0, 0, screenAngle);
    expect(quaternionToHeading(qx, qy, qz, qw)).toBeCloseTo(expected, 6);
  }
  for (let tiltDeg = 0; tiltDeg < 90; tiltDeg += 5) {
    const { qx, qy, qz, qw } = attitudeFromAngles(-40 * rad, tiltDeg * rad, 0, 0);
    expect(quaternionToHeading(qx, qy, qz, qw), `tilt ${tiltDeg}`).toBeCloseTo(40, 6);
  }
});

test("a device's own heading is used unless it is missing or makes no sense", () => {
  const headings = [370, 0, -1, null, undefined, Number.NaN, Infinity];
  expect(headings.map((headingDeg) => magneticHeading({ ...FLAT, headingDeg }))).toEqual([
    10, 0, 0, 0, 0, 0, 0,
  ]);
  expect(toTrueHeading(2, -5)).toBe(357);
  expect(toTrueHeading(359, 3)).toBe(2);
});

test("a turn through north goes on, and half a turn counts as one to the left", () => {
  const unwrap = createUnwrapper();
  expect([350, 10, 350, 170].map(unwrap)).toEqual([350, 370, 350, 170]);
});

test("the device's heading is true and trimmed, follows both settings, and ends with its reader", async () => {
  useAppStore.setState({ cachedDeclination: -5, headingTrim: 0 });
  const shown: number[] = [];
  const stop = followDeviceHeading((headingDeg) => shown.push(Math.round(headingDeg)));
  await vi.waitFor(() => expect(rotationSensor.isRunning).toBe(true));
  expect(rotationSensor.intervalMs).toBe(50);

  rotationSensor.deliver({ ...FLAT, headingDeg: 2 });
  rotationSensor.deliver({ ...FLAT, qz: Number.NaN });
  useAppStore.setState({ headingTrim: 10 });
  rotationSensor.deliver({ ...FLAT, headingDeg: 2 });
  expect(shown).toEqual([357, 367]);

  stop();
  expect(rotationSensor.isRunning).toBe(false);
});

test("a reader that leaves before the sensor has answered never listens", async () => {
  followDeviceHeading(() => {})();
  await new Promise((resolve) => setTimeout(resolve));
  expect(rotationSensor.isRunning).toBe(false);
});
