import type { SensorStream } from "@/platform/sensorStream";

/** Acceleration along the device's axes in g, including gravity. */
export interface Acceleration {
  x: number;
  y: number;
  z: number;
}

export interface Accelerometer {
  accelerometer: SensorStream<Acceleration>;
}
