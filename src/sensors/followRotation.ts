import { onRotationSourceChange } from "@/platform/rotation/simulation";
import {
  addListener,
  isAvailableAsync,
  releaseUpdateInterval,
  requestPermissionsAsync,
  requestUpdateInterval,
  type RotationVectorSample,
} from "./rotationVector";
import { watchSilence } from "./silence";

/**
 * Why no heading comes: there is no sensor, the user has refused it, it did not start, or the user
 * has to be asked first, with a press on something that calls `allowRotation`.
 */
export type RotationObstacle = "missing" | "denied" | "failed" | "unasked";

const waiting = new Set<() => void>();

/** To be called in a press: some browsers open their question at no other time. */
export async function allowRotation(): Promise<void> {
  await requestPermissionsAsync();
  for (const start of waiting) start();
}

async function findObstacle(): Promise<RotationObstacle | null> {
  const { status = "granted" } = await requestPermissionsAsync();
  if (status !== "granted") return status === "denied" ? "denied" : "unasked";
  return (await isAvailableAsync()) ? null : "missing";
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
  let starts = 0;
  let stopListening = () => {};

  async function start() {
    const own = ++starts;
    stopListening();
    stopListening = () => {};
    const obstacle = await findObstacle().catch(() => "failed" as const);
    if (own !== starts) return;
    if (obstacle === "unasked") waiting.add(restart);
    if (obstacle) return onMissing(obstacle);
    if (rate) requestUpdateInterval(rate.tag, rate.intervalMs);
    const silence = watchSilence(() => onMissing("missing"));
    const subscription = addListener(
      "onRotationVector",
      (sample) => {
        silence.end();
        listener(sample);
      },
      () => onMissing("missing"),
    );
    stopListening = () => {
      subscription.remove();
      silence.stop();
    };
  }
  function restart() {
    waiting.delete(restart);
    void start();
  }
  void start();
  const endSourceWatch = onRotationSourceChange(restart);

  return () => {
    starts += 1;
    endSourceWatch();
    waiting.delete(restart);
    stopListening();
    if (rate) releaseUpdateInterval(rate.tag);
  };
}
