import type { SensorStream } from "@/platform/sensorStream";

export interface Quaternion {
  qx: number;
  qy: number;
  qz: number;
  qw: number;
}

/**
 * Orientation of the device, as a unit quaternion. It rotates the axes of the screen's content (x
 * to its right edge, y to its top edge, z out of it) into the world's: x east, y magnetic north, z
 * up.
 */
export interface RotationVectorSample extends Quaternion {
  /** Magnetic heading supplied by the device itself; none if missing or negative. */
  headingDeg?: number | null;
  /** Compass accuracy: 0 unreliable, 1 low, 2 medium, 3 high. */
  accuracy: number;
  /** The device doesn't report its accuracy, so high is assumed. */
  isAccuracyAssumed?: boolean;
}

export interface RotationSensor extends SensorStream<RotationVectorSample> {
  /** False if the device has none: its headings then drift away from north. */
  hasMagnetometer: () => Promise<boolean>;
  /**
   * Resolves without a status if no permission is needed. "undetermined": the permission can be
   * requested only during a user gesture, so ask again then.
   */
  requestPermission: () => Promise<{ status?: "granted" | "denied" | "undetermined" }>;
}
