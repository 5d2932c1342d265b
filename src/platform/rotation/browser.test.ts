/*
 * Feeds made-up browser events to the web rotation sensor and compares the quaternions it
 * publishes. The first test switches focus to see which of two sources gets through, the second
 * converts a compass heading to an attitude. The module picks its source and event name while
 * loading, so each test stubs the globals first, then resets the modules and imports it.
 */
import { expect, test, vi } from "vitest";
import type { RotationVectorSample } from "./types";

/**
 * Sine of 45°: the `qz` of a quarter turn about the vertical axis, as half the angle counts.
 */
const HALF = Math.SQRT1_2;

test("a page without focus follows the orientation event, and one source at a time", async () => {
  const running = new Set<Sensor>();
  class Sensor extends EventTarget {
    /**
     * No rotation, so `qz` is 0 and a sample from this sensor can be told from one by the event.
     */
    quaternion = [0, 0, 0, 1];
    start = () => running.add(this);
    stop = () => running.delete(this);
  }
  let hasFocus = true;
  const page = new EventTarget();
  const added = vi.spyOn(page, "addEventListener");
  const removed = vi.spyOn(page, "removeEventListener");
  vi.stubGlobal("AbsoluteOrientationSensor", Sensor);
  // Only the presence of this property counts; its value isn't read.
  vi.stubGlobal("ondeviceorientationabsolute", null);
  vi.stubGlobal("window", page);
  vi.stubGlobal("document", { hasFocus: () => hasFocus });
  vi.stubGlobal("screen", { orientation: { angle: 0 } });
  vi.resetModules();
  const { rotationSensor } = await import("./index.web");

  const samples: RotationVectorSample[] = [];
  const stop = rotationSensor.listen((sample) => samples.push(sample));
  /** Both sources report, though Chromium's sensor pauses without focus. The event says "west". */
  const readings = () => {
    samples.length = 0;
    const angles = { alpha: 90, beta: 0, gamma: 0, absolute: true };
    page.dispatchEvent(Object.assign(new Event("deviceorientationabsolute"), angles));
    for (const sensor of running) sensor.dispatchEvent(new Event("reading"));
    return samples.map(({ qz }) => qz);
  };
  const setFocus = (next: boolean) => {
    hasFocus = next;
    page.dispatchEvent(new Event(next ? "focus" : "blur"));
    return readings();
  };
  expect(readings()).toEqual([0]);
  expect(setFocus(false)).toEqual([expect.closeTo(HALF)]);
  expect(setFocus(true)).toEqual([0]);
  // Stopping without focus also covers the orientation listener, which is attached only then.
  setFocus(false);
  stop();
  expect(readings()).toEqual([]);
  expect(running.size).toBe(0);
  // Each listener added to the window must be removed with the same type and function.
  expect(removed.mock.calls).toEqual(expect.arrayContaining(added.mock.calls));
  vi.unstubAllGlobals();
});

// `window.orientation` must take precedence: the iPad's 90 would turn the result, and reading the
// angle from the empty screen would throw.
test.each([
  ["an iPhone", { orientation: 0 }, { orientation: { angle: 0 } }],
  [
    "an iPad, whose screen counts from landscape",
    { orientation: 0 },
    { orientation: { angle: 90 } },
  ],
  ["an iPhone with an older Safari", { orientation: 0 }, {}],
])("Safari's heading is that of the phone laid flat: %s", async (_, ownPage, screen) => {
  const page = Object.assign(new EventTarget(), ownPage);
  vi.stubGlobal("window", page);
  vi.stubGlobal("screen", screen);
  vi.resetModules();
  const { rotationSensor } = await import("./index.web");
  const samples: RotationVectorSample[] = [];
  const stop = rotationSensor.listen((sample) => samples.push(sample));
  // Flat, the top edge points to 40°. Then it is raised by 70°, about an axis 10° south of east.
  const angles = { alpha: 123, beta: 54.4687, gamma: 53.9476, webkitCompassHeading: 40 };
  page.dispatchEvent(Object.assign(new Event("deviceorientation"), angles));
  stop();
  vi.unstubAllGlobals();
  const [{ qx, qy, qz, qw }] = samples as [RotationVectorSample];
  // Turning by -40° and then tilting by 70° gives `qw` = cos 35° · cos 20° = 0.7698 and `qz` =
  // -cos 35° · sin 20° = -0.2802. The `alpha` of 123 must have no effect.
  const attitude = [0.5649, 0.0996, -0.2802, 0.7698].map((part) => expect.closeTo(part, 3));
  // A quaternion and its negative are the same rotation, so the sign is normalized to a positive
  // `qw`.
  expect([qx, qy, qz, qw].map((part) => part * Math.sign(qw))).toEqual(attitude);
});
