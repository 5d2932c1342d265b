/** Continuous sensor readings, shared by all listeners. */
export interface SensorStream<Reading> {
  /** False if the device has no such sensor or the page may not use it. */
  isAvailable: () => Promise<boolean>;
  /** Sets the interval for all listeners. */
  setIntervalMs: (intervalMs: number) => void;
  /**
   * Subscribes to the sensor, which runs while it has listeners. `onLost` is called when the sensor
   * becomes unavailable, such as when the permission is revoked; readings may resume later. Returns
   * a function to unsubscribe.
   */
  listen: (listener: (reading: Reading) => void, onLost?: () => void) => () => void;
}

const FIRST_INTERVAL_MS = 200;

/**
 * Shares a source among several listeners; a new interval restarts it. New listeners get the latest
 * reading at once, because browsers report nothing while the device lies still.
 */
export function shareSource<Reading>(
  start: (publish: (reading: Reading) => void, intervalMs: number, lose: () => void) => () => void,
): Pick<SensorStream<Reading>, "setIntervalMs" | "listen"> {
  const listeners = new Set<{ hear: (reading: Reading) => void; onLost?: () => void }>();
  let intervalMs = FIRST_INTERVAL_MS;
  let stop: (() => void) | null = null;
  let latest: { reading: Reading } | null = null;

  const publish = (reading: Reading) => {
    latest = { reading };
    for (const { hear } of listeners) hear(reading);
  };
  const lose = () => {
    latest = null;
    for (const { onLost } of listeners) onLost?.();
  };

  return {
    setIntervalMs(next) {
      if (next === intervalMs) return;
      intervalMs = next;
      if (!stop) return;
      stop();
      stop = start(publish, intervalMs, lose);
    },
    listen(hear, onLost) {
      const entry = { hear, onLost };
      listeners.add(entry);
      stop ??= start(publish, intervalMs, lose);
      if (latest) {
        const { reading } = latest;
        queueMicrotask(() => listeners.has(entry) && hear(reading));
      }
      return () => {
        listeners.delete(entry);
        if (listeners.size > 0) return;
        stop?.();
        stop = null;
        latest = null;
      };
    },
  };
}
