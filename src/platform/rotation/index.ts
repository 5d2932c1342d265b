import { watchHeadingAsync } from "expo-location";
import { DeviceMotion } from "expo-sensors";
import { getAppState } from "@/platform/appState";
import { magnetometer } from "@/platform/magnetometer";
import { shareSource } from "@/platform/sensorStream";
import { attitudeFromAngles } from "./attitude";
import { withSimulation } from "./simulation";
import type { RotationSensor, RotationVectorSample } from "./types";

export type * from "./types";

/**
 * The library passes a reading on with a display frame, and only when more than the interval has
 * gone by since the last: without some slack, rounding would cost every second frame.
 */
const FRAME_SLACK_MS = 5;
/** A sensor that works is heard many times meanwhile, also at rest. */
const SILENCE_MS = 2000;

function follow(
  publish: (sample: RotationVectorSample) => void,
  _intervalMs: number,
  lose: () => void,
): () => void {
  let quality = { accuracy: 3, isAccuracyAssumed: true };
  let lastReadingAt = 0;
  let heardAtMs = performance.now();
  const motion = DeviceMotion.addListener(({ rotation, orientation }) => {
    // Frames go on when the sensor has nothing new, also when all sensors have been switched off.
    if (!rotation || rotation.timestamp === lastReadingAt) {
      const isActive = getAppState() === "active";
      if (isActive && performance.now() - heardAtMs < SILENCE_MS) return;
      heardAtMs = performance.now();
      if (isActive) lose();
      return;
    }
    heardAtMs = performance.now();
    lastReadingAt = rotation.timestamp;
    const { alpha, beta, gamma } = rotation;
    publish({ ...attitudeFromAngles(alpha, beta, gamma, orientation), ...quality });
  });
  // The motion sensor keeps its accuracy to itself: the magnetometer's comes with the headings.
  const headings = watchHeadingAsync((heading) => {
    quality = { accuracy: heading.accuracy, isAccuracyAssumed: false };
  });
  headings.catch(() => {});
  return () => {
    motion.remove();
    headings.then(
      (watch) => watch.remove(),
      () => {},
    );
  };
}

export const rotationSensor: RotationSensor = withSimulation({
  listen: shareSource(follow).listen,
  setIntervalMs: (intervalMs) => DeviceMotion.setUpdateInterval(intervalMs - FRAME_SLACK_MS),
  // Some phones without a magnetometer have the other sensors, and a north of their own invention.
  isAvailable: async () =>
    (await DeviceMotion.isAvailableAsync()) && (await magnetometer.isAvailable()),
  // The library's own question is about counting steps, which a heading doesn't need.
  requestPermission: async () => ({}),
});
