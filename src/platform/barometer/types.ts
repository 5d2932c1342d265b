/*
 * Types the barometer's readings and the stream that delivers them.
 */
import type { SensorStream } from "@/platform/sensorStream";

export interface AirPressure {
  /** hPa. */
  pressure: number;
}

export type BarometerSensor = SensorStream<AirPressure>;
