import type { RotationSensor, RotationVectorSample } from "./types";

const INTERVAL_MS = 1000;

let source: (() => RotationVectorSample) | null = null;
const listeners = new Set<() => void>();

/** Replaces the sensor's readings with simulated ones for all listeners; null ends this. */
export function simulateRotation(next: typeof source): void {
  if (next === source) return;
  source = next;
  for (const listener of listeners) listener();
}

/**
 * Notifies of a switch between real and simulated readings. Check the availability and subscribe to
 * the sensor again then.
 */
export function onRotationSourceChange(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

export function withSimulation<Sensor extends RotationSensor>(sensor: Sensor): Sensor {
  return {
    ...sensor,
    isAvailable: async () => source !== null || sensor.isAvailable(),
    hasMagnetometer: async () => source !== null || sensor.hasMagnetometer(),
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
