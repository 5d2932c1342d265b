import {
  addListener,
  isAvailableAsync,
  releaseUpdateInterval,
  requestPermissionsAsync,
  requestUpdateInterval,
  type RotationVectorSample,
} from "./rotationVector";

/**
 * Listens as soon as the sensor is known to be there and allowed; a device without it stays silent.
 * Returns the stop, valid at once.
 */
export function followRotation(
  listener: (sample: RotationVectorSample) => void,
  rate?: { tag: string; intervalMs: number },
): () => void {
  let stopped = false;
  let subscription: { remove: () => void } | null = null;

  async function start() {
    if (!(await isAvailableAsync()) || stopped) return;
    const { status } = await requestPermissionsAsync();
    if (stopped || (status && status !== "granted")) return;
    if (rate) requestUpdateInterval(rate.tag, rate.intervalMs);
    subscription = addListener("onRotationVector", listener);
  }
  start().catch(() => {});

  return () => {
    stopped = true;
    subscription?.remove();
    if (rate) releaseUpdateInterval(rate.tag);
  };
}
