import {
  addListener,
  isAvailableAsync,
  releaseUpdateInterval,
  requestPermissionsAsync,
  requestUpdateInterval,
  type RotationVectorSample,
} from "./rotationVector";

/** Why no heading comes: there is no sensor, the user has refused it, or it did not start. */
export type RotationObstacle = "missing" | "denied" | "failed";

async function findObstacle(): Promise<RotationObstacle | null> {
  if (!(await isAvailableAsync())) return "missing";
  const { status } = await requestPermissionsAsync();
  return !status || status === "granted" ? null : "denied";
}

/**
 * Listens as soon as the sensor is known to be there and allowed; where it is not, or no longer,
 * `onMissing` is told. Returns the stop, valid at once.
 */
export function followRotation(
  listener: (sample: RotationVectorSample) => void,
  rate?: { tag: string; intervalMs: number },
  onMissing: (obstacle: RotationObstacle) => void = () => {},
): () => void {
  let stopped = false;
  let subscription: { remove: () => void } | null = null;

  async function start() {
    const obstacle = await findObstacle().catch(() => "failed" as const);
    if (stopped) return;
    if (obstacle) return onMissing(obstacle);
    if (rate) requestUpdateInterval(rate.tag, rate.intervalMs);
    subscription = addListener("onRotationVector", listener, () => onMissing("missing"));
  }
  void start();

  return () => {
    stopped = true;
    subscription?.remove();
    if (rate) releaseUpdateInterval(rate.tag);
  };
}
