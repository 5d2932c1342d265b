import { shareSource, type SensorStream } from "./sensorStream";

/** The parts of the Generic Sensor API that the app uses; TypeScript has no types for it. */
interface BrowserSensor extends EventTarget {
  start(): void;
  stop(): void;
}

interface SensorOptions {
  frequency?: number;
  /** "screen" aligns the axes with the screen orientation instead of the device. */
  referenceFrame?: "device" | "screen";
}

/** Retry delay after a sensor error: the user may grant the permission again. */
const RETRY_MS = 5000;
/** Maximum frequency that browsers support; they log a warning above it. */
const MAX_FREQUENCY_HZ = 60;

/** Null if the browser doesn't support the sensor or the page may not use it. */
function makeSensor<Sensor extends BrowserSensor>(name: string, options: SensorOptions) {
  const Constructor = (globalThis as Record<string, unknown>)[name] as
    | (new (options: SensorOptions) => Sensor)
    | undefined;
  try {
    return Constructor ? new Constructor(options) : null;
  } catch {
    return null;
  }
}

/** Starts the sensor to see if it works: browsers also offer sensors that the device lacks. */
function canStart(sensor: BrowserSensor | null): Promise<boolean> {
  return new Promise((resolve) => {
    if (!sensor) return resolve(false);
    const settle = (works: boolean) => {
      sensor.stop();
      resolve(works);
    };
    sensor.addEventListener("activate", () => settle(true), { once: true });
    sensor.addEventListener("error", () => settle(false), { once: true });
    sensor.start();
  });
}

/** Sensor stream from a browser's sensor class. `read` returns null while there is no reading. */
export function browserSensor<Sensor extends object, Reading>(
  name: string,
  read: (sensor: Sensor) => Reading | null,
  options: SensorOptions = {},
): SensorStream<Reading> {
  return {
    isAvailable: () => canStart(makeSensor(name, options)),
    ...shareSource<Reading>((publish, intervalMs, lose) => {
      const frequency = Math.min(MAX_FREQUENCY_HZ, 1000 / intervalMs);
      const sensor = makeSensor<BrowserSensor & Sensor>(name, { ...options, frequency });
      sensor?.addEventListener("reading", () => {
        const reading = read(sensor);
        if (reading) publish(reading);
      });
      let retryTimer: ReturnType<typeof setTimeout> | undefined;
      sensor?.addEventListener("error", () => {
        lose();
        retryTimer = setTimeout(() => sensor.start(), RETRY_MS);
      });
      sensor?.start();
      return () => {
        clearTimeout(retryTimer);
        sensor?.stop();
      };
    }),
  };
}
