/** A sensor that goes on reporting, shared by all who listen to it. */
export interface SensorStream<Reading> {
  /** False where the device has no such sensor, or where the page may not use it. */
  isAvailable: () => Promise<boolean>;
  /** Holds for every listener. */
  setIntervalMs: (intervalMs: number) => void;
  /**
   * The sensor runs while somebody listens. `onLost` is told when it has been taken away, as by a
   * browser's user; readings may come again later. Returns the function that ends this listening.
   */
  listen: (listener: (reading: Reading) => void, onLost?: () => void) => () => void;
}

const FIRST_INTERVAL_MS = 200;

/**
 * Many listeners on a source that knows only one; a new interval starts the source again. Who comes
 * later hears the latest reading at once: browsers stay silent about a device that lies still.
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
