import type { SensorStream } from "@/platform/sensorStream";

/** Along the device's axes, gravity included, in multiples of it. */
export interface Acceleration {
  x: number;
  y: number;
  z: number;
}

export interface Accelerometer {
  accelerometer: SensorStream<Acceleration>;
}
