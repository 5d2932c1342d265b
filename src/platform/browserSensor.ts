import { shareSource, type SensorStream } from "./sensorStream";

/** What the app uses of the browsers' Generic Sensor API, which TypeScript doesn't describe. */
interface BrowserSensor extends EventTarget {
  start(): void;
  stop(): void;
}

interface SensorOptions {
  frequency?: number;
  /** "screen" turns the axes with the page when the phone is held sideways. */
  referenceFrame?: "device" | "screen";
}

/** What a user has taken away may be given back. */
const RETRY_MS = 5000;
/** Browsers deliver no faster, and complain when asked to. */
const MAX_FREQUENCY_HZ = 60;

/** Null where the browser doesn't know the sensor or the page may not use it. */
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

/** A browser knows sensors that the machine lacks: only a start tells. */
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

/** `read` returns null while the sensor has nothing to tell. */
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
