import type { SensorStream } from "@/platform/sensorStream";

/** Magnetic field along the device's axes, in µT. */
export interface MagneticField {
  x: number;
  y: number;
  z: number;
}

export interface Magnetometers {
  /** Calibrated: the field of the device's own parts is removed. */
  magnetometer: SensorStream<MagneticField>;
  uncalibratedMagnetometer: SensorStream<MagneticField>;
}
