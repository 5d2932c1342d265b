import type { SensorStream } from "@/platform/sensorStream";

/** Along the device's axes, in µT. */
export interface MagneticField {
  x: number;
  y: number;
  z: number;
}

export interface Magnetometers {
  /** Without the field of the device's own parts. */
  magnetometer: SensorStream<MagneticField>;
  uncalibratedMagnetometer: SensorStream<MagneticField>;
}
