/*
 * Provides a sensor stream without hardware: the test sets `available`, sends readings with
 * `deliver` and ends the source with `takeAway`.
 */
import { shareSource, type SensorStream } from "./sensorStream";

interface FakeSensor<Reading> extends SensorStream<Reading> {
  available: boolean;
  isRunning: boolean;
  intervalMs: number;
  /** Notifies all listeners. */
  deliver: (reading: Reading) => void;
  takeAway: () => void;
}

/** For tests: a sensor whose readings come from the test. */
export function fakeSensor<Reading>(): FakeSensor<Reading> {
  let send: (reading: Reading) => void = () => {};
  // Uses `sensor`, which is declared below, so it must not run before that object exists.
  const source = shareSource<Reading>((publish, _, lose) => {
    sensor.isRunning = true;
    send = publish;
    sensor.takeAway = lose;
    return () => {
      sensor.isRunning = false;
      // Readings delivered while the source is stopped go nowhere.
      send = () => {};
    };
  });
  const sensor: FakeSensor<Reading> = {
    available: true,
    isRunning: false,
    intervalMs: 0,
    deliver: (reading) => send(reading),
    takeAway() {},
    isAvailable: async () => sensor.available,
    setIntervalMs(intervalMs) {
      sensor.intervalMs = intervalMs;
    },
    listen: source.listen,
  };
  return sensor;
}
