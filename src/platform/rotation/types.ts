import type { SensorStream } from "@/platform/sensorStream";

export interface Quaternion {
  qx: number;
  qy: number;
  qz: number;
  qw: number;
}

/**
 * How the device is held. The unit quaternion turns the axes of the screen as it is read (x to its
 * right edge, y to its top edge, z out of it) into the world's: x east, y magnetic north, z up.
 */
export interface RotationVectorSample extends Quaternion {
  /** A magnetic heading that the device itself supplies; none when missing or negative. */
  headingDeg?: number | null;
  /** 0 unreliable, 1 low, 2 medium, 3 high. */
  accuracy: number;
  /** The device doesn't tell, and its accuracy is taken for high. */
  isAccuracyAssumed?: boolean;
}

export interface RotationSensor extends SensorStream<RotationVectorSample> {
  /**
   * No status: this device needs no permission for it. "undetermined": it asks its user only while
   * they press something, so ask again then.
   */
  requestPermission: () => Promise<{ status?: "granted" | "denied" | "undetermined" }>;
}
