/*
 * Delivers simulated rotation samples to the listeners of a map screen and gives the average time
 * for one. Both listeners are subscribed and one magnetometer value is delivered before the timed
 * loop, and they are stopped before the figure is returned.
 */
import { magnetometer } from "@/platform/magnetometer/fake";
import { rotationSensor } from "@/platform/rotation/fake";
import { followDeviceHeading } from "@/sensors/deviceHeading";
import { watchInterference } from "@/sensors/interferenceWatch";
import { addListener } from "@/sensors/rotationVector";
import type { Figure } from "./lib/figures.ts";

const SAMPLES = 100_000;

/** The work for each heading sample on a map screen: heading cone and interference detection. */
export default async function bench(): Promise<Figure[]> {
  let shownDeg = 0;
  const stopHeading = followDeviceHeading((headingDeg) => (shownDeg = headingDeg));
  const cells = [{ current: null }, { current: null }] as const;
  const interference = watchInterference(
    ...cells,
    () => {},
    () => {},
  );
  const accuracy = addListener("onRotationVector", (sample) =>
    interference.reportRotationAccuracy(sample.accuracy),
  );
  await new Promise((resolve) => setTimeout(resolve));
  magnetometer.deliver({ x: 20, y: 30, z: 30 });

  const begin = performance.now();
  for (let i = 0; i < SAMPLES; i++) {
    // A quaternion takes half the angle, so each sample turns by 0.002 rad, about 32 turns in all.
    // The tilt stays constant, and the length stays 1: 0.8² + (0.8 × 0.75)² = 1.
    const halfTurnRad = i / 1000;
    const [qz, qw] = [Math.sin(halfTurnRad) * 0.8, Math.cos(halfTurnRad) * 0.8];
    rotationSensor.deliver({ qx: qw * 0.75, qy: qz * 0.75, qz, qw, accuracy: 3 });
  }
  const ms = (performance.now() - begin) / SAMPLES;

  stopHeading();
  accuracy.remove();
  interference.stop();
  // Samples that never reach the callback would otherwise pass as very quick ones.
  if (shownDeg === 0) throw new Error("No heading was shown");
  return [
    {
      name: "a heading sample, from the sensor to the dial",
      value: ms * 1000,
      unit: "µs",
      goal: 100,
    },
  ];
}
