import { isPerfLogEnabled } from "@/platform/perfLog";
import { onRotationSourceChange } from "@/platform/rotation/simulation";
import {
  addListener,
  hasMagnetometer,
  isAvailableAsync,
  releaseUpdateInterval,
  requestPermissionsAsync,
  requestUpdateInterval,
  type RotationVectorSample,
} from "./rotationVector";
import { watchSensorTimeout } from "./sensorTimeout";

/**
 * Why there is no heading: no orientation sensor ("missing"), no magnetometer, permission denied, an
 * error at the start, or a browser that asks for the permission only when a press calls
 * `allowRotation` ("unasked").
 */
export type RotationObstacle = "missing" | "noMagnetometer" | "denied" | "failed" | "unasked";

const waiting = new Set<() => void>();

/** Call it from a press handler: some browsers ask for the permission only then. */
export async function allowRotation(): Promise<void> {
  await requestPermissionsAsync();
  for (const start of waiting) start();
}

function logStep(step: string, outcome: unknown): void {
  if (isPerfLogEnabled()) console.log(`[compass] ${step}`, outcome);
}

async function findObstacle(): Promise<RotationObstacle | null> {
  const { status = "granted" } = await requestPermissionsAsync();
  logStep("permission:", status);
  if (status !== "granted") return status === "denied" ? "denied" : "unasked";
  // Asked first: a phone without a magnetometer has no rotation vector, either, or a useless one.
  const isMagnetic = await hasMagnetometer();
  logStep("magnetometer available:", isMagnetic);
  if (!isMagnetic) return "noMagnetometer";
  const isAvailable = await isAvailableAsync();
  logStep("rotation vector available:", isAvailable);
  return isAvailable ? null : "missing";
}

/**
 * Listens once the sensor is available and allowed. Calls `onMissing` if it isn't, or stops being so.
 * The returned function stops it at any time.
 */
export function followRotation(
  listener: (sample: RotationVectorSample) => void,
  rate?: { tag: string; intervalMs: number },
  onMissing: (obstacle: RotationObstacle) => void = () => {},
): () => void {
  let starts = 0;
  let stopListening = () => {};

  async function start() {
    const ownStart = ++starts;
    stopListening();
    stopListening = () => {};
    const obstacle = await findObstacle().catch((error: unknown) => {
      logStep("setup threw", error);
      return "failed" as const;
    });
    if (ownStart !== starts) return;
    if (obstacle === "unasked") waiting.add(restart);
    if (obstacle) return onMissing(obstacle);
    if (rate) requestUpdateInterval(rate.tag, rate.intervalMs);
    const timeout = watchSensorTimeout(() => onMissing("missing"));
    const subscription = addListener(
      "onRotationVector",
      (sample) => {
        timeout.reset();
        listener(sample);
      },
      () => onMissing("missing"),
    );
    stopListening = () => {
      subscription.remove();
      timeout.stop();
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
