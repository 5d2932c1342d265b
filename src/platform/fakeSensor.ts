import { shareSource, type SensorStream } from "./sensorStream";

interface FakeSensor<Reading> extends SensorStream<Reading> {
  available: boolean;
  isRunning: boolean;
  intervalMs: number;
  /** Reaches those who listen. */
  deliver: (reading: Reading) => void;
  takeAway: () => void;
}

/** For tests: a sensor that reports what it is told to. */
export function fakeSensor<Reading>(): FakeSensor<Reading> {
  let send: (reading: Reading) => void = () => {};
  const source = shareSource<Reading>((publish, _, lose) => {
    sensor.isRunning = true;
    send = publish;
    sensor.takeAway = lose;
    return () => {
      sensor.isRunning = false;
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
