/*
 * Adapts an Expo sensor object to the `SensorStream` shape, so that callers get a plain stop
 * function in place of a subscription object.
 */
import type { SensorStream } from "./sensorStream";

interface ExpoSensor<Reading> {
  isAvailableAsync: () => Promise<boolean>;
  setUpdateInterval: (intervalMs: number) => void;
  addListener: (listener: (reading: Reading) => void) => { remove: () => void };
}

export function expoSensor<Reading>(sensor: ExpoSensor<Reading>): SensorStream<Reading> {
  return {
    isAvailable: () => sensor.isAvailableAsync(),
    setIntervalMs: (intervalMs) => sensor.setUpdateInterval(intervalMs),
    listen(listener) {
      const subscription = sensor.addListener(listener);
      // Calls `remove` on the subscription itself, so it keeps its `this`.
      return () => subscription.remove();
    },
  };
}
