import type { PressureStreamState } from "@/geo/trail/pressureTimeline";
import { barometerSensor } from "@/platform/barometer";

const STREAM_INTERVAL_MS = 500;
const ONE_SHOT_INTERVAL_MS = 200;
const ONE_SHOT_TIMEOUT_MS = 2500;
/** A longer gap between samples restarts the smoothing. */
const MAX_GAP_MS = 5000;
const NEW_SAMPLE_WEIGHT = 0.15;

let stream: PressureStreamState | null = null;
let subscriberCount = 0;
let stopSensor: (() => void) | null = null;
let isStarting = false;
let availability: Promise<boolean> | null = null;
const waiting = new Set<(hPa: number) => void>();

/** Whether the device has a barometer, checked once per process. False if the check fails. */
export function isBarometerAvailable(): Promise<boolean> {
  availability ??= barometerSensor.isAvailable().catch(() => false);
  return availability;
}

function takeSample(hPa: number): void {
  if (!Number.isFinite(hPa) || hPa <= 0) return;
  const now = Date.now();
  stream =
    stream && now - stream.sampleAt <= MAX_GAP_MS
      ? {
          hPa: (1 - NEW_SAMPLE_WEIGHT) * stream.hPa + NEW_SAMPLE_WEIGHT * hPa,
          sampleAt: now,
          since: stream.since,
        }
      : { hPa, sampleAt: now, since: now };
  for (const settle of waiting) settle(stream.hPa);
}

function applyInterval(): void {
  barometerSensor.setIntervalMs(waiting.size > 0 ? ONE_SHOT_INTERVAL_MS : STREAM_INTERVAL_MS);
}

async function startSensor(): Promise<void> {
  isStarting = true;
  const isAvailable = await isBarometerAvailable();
  isStarting = false;
  if (!isAvailable || subscriberCount === 0) return;
  applyInterval();
  stopSensor = barometerSensor.listen(({ pressure }) => takeSample(pressure));
}

/** Keeps the shared stream running until the returned function is called. */
export function subscribeBarometer(): () => void {
  let isHeld = true;
  subscriberCount += 1;
  if (!stopSensor && !isStarting) void startSensor();
  return () => {
    if (!isHeld) return;
    isHeld = false;
    subscriberCount -= 1;
    if (subscriberCount > 0) return;
    stopSensor?.();
    stopSensor = null;
  };
}

/** The latest smoothed value. It is only current while a subscription is held. */
export function getCurrentPressureHpa(): number | null {
  return stream?.hPa ?? null;
}

export function getPressureStreamState(): PressureStreamState | null {
  return stream;
}

/** The current pressure, or null if there is none within 2.5 s. Never rejects. */
export async function readPressureOnce(): Promise<number | null> {
  if (stream && Date.now() - stream.sampleAt <= MAX_GAP_MS) return stream.hPa;
  if (!(await isBarometerAvailable())) return null;
  return new Promise((resolve) => {
    const settle = (hPa: number | null) => {
      clearTimeout(timer);
      waiting.delete(settle);
      release();
      applyInterval();
      resolve(hPa);
    };
    const timer = setTimeout(settle, ONE_SHOT_TIMEOUT_MS, null);
    waiting.add(settle);
    const release = subscribeBarometer();
    applyInterval();
  });
}
