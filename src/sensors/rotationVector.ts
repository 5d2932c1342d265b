import { rotationSensor, type RotationVectorSample } from "@/platform/rotation";

export type { RotationVectorSample } from "@/platform/rotation";

/** Used while no listener requests an interval. */
const DEFAULT_INTERVAL_MS = 200;

const requestedMs = new Map<string, number>();

/** Applies the shortest of the requested intervals. */
function applyInterval(): void {
  const wanted = [...requestedMs.values()];
  rotationSensor.setIntervalMs(wanted.length > 0 ? Math.min(...wanted) : DEFAULT_INTERVAL_MS);
}

export const isAvailableAsync = () => rotationSensor.isAvailable();
export const hasMagnetometer = () => rotationSensor.hasMagnetometer();
export const requestPermissionsAsync = () => rotationSensor.requestPermission();

/** Requests an interval for a listener, identified by its tag. A new request replaces its earlier one. */
export function requestUpdateInterval(tag: string, intervalMs: number): void {
  requestedMs.set(tag, intervalMs);
  applyInterval();
}

export function releaseUpdateInterval(tag: string): void {
  if (!requestedMs.delete(tag)) return;
  applyInterval();
}

export function addListener(
  _event: "onRotationVector",
  listener: (sample: RotationVectorSample) => void,
  onLost?: () => void,
): { remove: () => void } {
  const remove = rotationSensor.listen((sample) => {
    if (Number.isFinite(sample.qx + sample.qy + sample.qz + sample.qw)) listener(sample);
  }, onLost);
  return { remove };
}
