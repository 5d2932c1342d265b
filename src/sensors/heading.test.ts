/*
 * Checks the path from a rotation sample to a displayed heading, and the start and stop of the
 * sensor behind it. The first tests call the pure heading functions; the later ones drive a fake
 * sensor and set its permission and availability. Those fakes and the app store are shared by the
 * tests, so changed permission and availability answers are put back at the end.
 */
import { expect, test, vi } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import { attitudeFromAngles } from "@/platform/rotation/attitude";
import { answer, magnetic, rotationSensor } from "@/platform/rotation/fake";
import { useAppStore } from "@/store/appStore";
import { followDeviceHeading } from "./deviceHeading";
import { allowRotation, followRotation } from "./followRotation";
import { createUnwrapper, magneticHeading, quaternionToHeading, toTrueHeading } from "./heading";

/**
 * Sine and cosine of 45°, the half angle in a quaternion for a quarter turn.
 */
const HALF = Math.SQRT1_2;
const FLAT = { qx: 0, qy: 0, qz: 0, qw: 1, accuracy: 3 };

/** Resolves after the checks for availability and permission. */
const answered = () => new Promise((resolve) => setTimeout(resolve));

// In the last row the top edge rises 65°, the middle of the blend from 55° to 75°, so both
// directions weigh one half. The top points to 0° and the back to about 341.75°, which gives about
// 350.88°.
test.each([
  ["flat, its top to the north", [0, 0, 0, 1], 0],
  ["flat, its top to the east", [0, 0, -HALF, HALF], 90],
  ["upright, its back to the north", [HALF, 0, 0, HALF], 0],
  ["upright, its back to the west", [0.5, 0.5, 0.5, 0.5], 270],
  ["rolled to a side halfway up: both directions count", [0.5291, 0.1465, 0.0933, 0.8306], 350.88],
] as const)("heading of a phone %s", (_, [qx, qy, qz, qw], heading) => {
  expect(quaternionToHeading(qx, qy, qz, qw)).toBeCloseTo(heading, 1);
});

// In each row the first angle minus the screen angle is -40°, apart from a full turn (-220 - 180 =
// -400), so the expected heading is 40° throughout.
test.each([
  ["upright", 0, (raised: number) => [-40, raised, 0]],
  ["turned to the left", 90, (raised: number) => [50, 0, -raised]],
  ["turned to the right", -90, (raised: number) => [-130, 0, raised]],
  ["upside down", 180, (raised: number) => [-220, -raised, 0]],
] as const)("a page on a phone %s keeps its heading while it is raised", (_, screenAngle, held) => {
  // The steps run from flat to 85° and so cross the whole blend, where a jump would show.
  for (let raisedDeg = 0; raisedDeg < 90; raisedDeg += 5) {
    const [alpha, beta, gamma] = held(raisedDeg).map((deg) => (deg * Math.PI) / 180);
    const { qx, qy, qz, qw } = attitudeFromAngles(alpha!, beta!, gamma!, screenAngle);
    expect(quaternionToHeading(qx, qy, qz, qw), `raised ${raisedDeg}°`).toBeCloseTo(40, 6);
  }
});

test("the platform's own heading is used unless it is missing or invalid", () => {
  // 370 wraps to 10. The invalid values fall back to the attitude, which is 0 for a flat phone
  // facing north.
  const headings = [370, 0, -1, null, undefined, Number.NaN, Infinity];
  expect(headings.map((headingDeg) => magneticHeading({ ...FLAT, headingDeg }))).toEqual([
    10, 0, 0, 0, 0, 0, 0,
  ]);
  expect(toTrueHeading(2, -5)).toBe(357);
  expect(toTrueHeading(359, 3)).toBe(2);
});

test("an unwrapped heading continues across north, and half a turn counts as counter-clockwise", () => {
  const unwrap = createUnwrapper();
  // The steps are +20, -20 and -180. A half turn taken clockwise would end at 530 instead.
  expect([350, 10, 350, 170].map(unwrap)).toEqual([350, 370, 350, 170]);
});

test("the device heading includes declination and trim, and stops with its reader", async () => {
  useAppStore.setState({ cachedDeclination: -5, headingTrim: 0 });
  const shown: number[] = [];
  const stop = followDeviceHeading((headingDeg) => shown.push(Math.round(headingDeg)));
  await answered();
  expect(rotationSensor.isRunning).toBe(true);
  expect(rotationSensor.intervalMs).toBe(50);

  rotationSensor.deliver({ ...FLAT, headingDeg: 2 });
  // Without a supplied heading this sample would yield NaN, which would stay in the unwrapper's
  // running sum. It must not reach the reader.
  rotationSensor.deliver({ ...FLAT, qz: Number.NaN });
  useAppStore.setState({ headingTrim: 10 });
  rotationSensor.deliver({ ...FLAT, headingDeg: 2 });
  // 2 - 5 wraps to 357. With the trim the heading is 7, shown as 367 because the turn continues
  // across north.
  expect(shown).toEqual([357, 367]);

  stop();
  expect(rotationSensor.isRunning).toBe(false);
});

test("a missing sensor and a denied permission are reported; a sensor without readings is not", async () => {
  const obstacle = async () => {
    const onMissing = vi.fn();
    const stop = followRotation(() => {}, undefined, onMissing);
    await answered();
    stop();
    return onMissing.mock.calls.flat();
  };
  expect(await obstacle()).toEqual([]);
  answer.status = "denied";
  expect(await obstacle()).toEqual(["denied"]);
  delete answer.status;
  rotationSensor.available = false;
  expect(await obstacle()).toEqual(["missing"]);
  // The sensor is still unavailable here, but the magnetometer is checked first and decides the
  // answer.
  magnetic.isPresent = false;
  expect(await obstacle()).toEqual(["noMagnetometer"]);
  magnetic.isPresent = rotationSensor.available = true;
});

test("where the permission needs a press, the sensor starts after it", async () => {
  // A status that is neither granted nor denied is reported as "unasked" and leaves the reader
  // waiting for allowRotation.
  answer.status = "undetermined";
  const onMissing = vi.fn();
  const stop = followRotation(() => {}, undefined, onMissing);
  await answered();
  expect(onMissing).toHaveBeenCalledWith("unasked");
  answer.status = "granted";
  await allowRotation();
  // allowRotation launches the waiting readers without awaiting them, so their checks need another
  // turn.
  await answered();
  expect(rotationSensor.isRunning).toBe(true);
  stop();
  delete answer.status;
});

test("a sensor without readings while the position moves counts as missing", async () => {
  vi.useFakeTimers();
  const onMissing = vi.fn();
  const stop = followRotation(() => {}, undefined, onMissing);
  const carryTo = async (eastM: number, accuracy = 5) => {
    // The first wait also lets the asynchronous start finish, so that listening has begun before a
    // position arrives.
    await vi.advanceTimersByTimeAsync(6000);
    const at = destinationPoint(47, 8, 90, eastM);
    const position = { ...at, accuracy, speed: null, timestamp: 0 };
    useAppStore.getState().setSharedUserLocation(position);
  };
  // This inaccurate position must not serve as the origin, since the next one is 60 m away and no
  // report is expected yet.
  await carryTo(-60, 50);
  await carryTo(0);
  await carryTo(24);
  expect(onMissing).not.toHaveBeenCalled();
  await carryTo(26);
  expect(onMissing).toHaveBeenCalledWith("missing");
  stop();
  vi.useRealTimers();
});

test("a reader that stops before the sensor is ready never listens", async () => {
  // Stopping at once outdates the pending start, which then returns before it adds a listener.
  followDeviceHeading(() => {})();
  await answered();
  expect(rotationSensor.isRunning).toBe(false);
});
