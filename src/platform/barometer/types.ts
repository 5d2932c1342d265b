import type { SensorStream } from "../sensorStream";

export interface AirPressure {
  /** hPa. */
  pressure: number;
}

export type BarometerSensor = SensorStream<AirPressure>;
