import {
  addListener,
  isAvailableAsync,
  releaseUpdateInterval,
  requestPermissionsAsync,
  requestUpdateInterval,
  type RotationVectorSample,
} from "./rotationVector";

/**
 * Listens as soon as the sensor is known to be there and allowed; where it is not, or no longer,
 * `onMissing` is told. Returns the stop, valid at once.
 */
export function followRotation(
  listener: (sample: RotationVectorSample) => void,
  rate?: { tag: string; intervalMs: number },
  onMissing: () => void = () => {},
): () => void {
  let stopped = false;
  let subscription: { remove: () => void } | null = null;

  async function isUsable() {
    if (!(await isAvailableAsync())) return false;
    const { status } = await requestPermissionsAsync();
    return !status || status === "granted";
  }

  async function start() {
    const usable = await isUsable().catch(() => false);
    if (stopped) return;
    if (!usable) return onMissing();
    if (rate) requestUpdateInterval(rate.tag, rate.intervalMs);
    subscription = addListener("onRotationVector", listener, onMissing);
  }
  void start();

  return () => {
    stopped = true;
    subscription?.remove();
    if (rate) releaseUpdateInterval(rate.tag);
  };
}
