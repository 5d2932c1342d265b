import type { RotationSensor, RotationVectorSample } from "./types";

const INTERVAL_MS = 1000;

let source: (() => RotationVectorSample) | null = null;
const listeners = new Set<() => void>();

/** Samples for all who follow the sensor, in place of its own; null ends that. */
export function simulateRotation(next: typeof source): void {
  if (next === source) return;
  source = next;
  for (const listener of listeners) listener();
}

/** Whoever listens to the sensor, or was told that there is none, has to begin anew then. */
export function onRotationSourceChange(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

export function withSimulation<Sensor extends RotationSensor>(sensor: Sensor): Sensor {
  return {
    ...sensor,
    isAvailable: async () => source !== null || sensor.isAvailable(),
    requestPermission: async () => (source ? {} : sensor.requestPermission()),
    listen(listener, onLost) {
      if (!source) return sensor.listen(listener, onLost);
      const read = source;
      listener(read());
      const timer = setInterval(() => listener(read()), INTERVAL_MS);
      return () => clearInterval(timer);
    },
  };
}
