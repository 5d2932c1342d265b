import * as v from "valibot";
import { msSince } from "@/lib/msSince";
import { DELIVERY_LOG_EPOCH, logLocationEvent } from "@/location/background/deliveryLog";
import { atClock, rwarn } from "@/location/log";
import { storage } from "@/platform/storage";
import { resolveRallyProfile } from "@/rules/rally";
import { useAppStore } from "@/store/appStore";
import type { RallySharingOutage } from "@/store/types";

/*
 * The sharing watermark: when a position was last published. It is stored, so that an outage is also
 * reported after the system has killed the process.
 */
const KEY = "pellmora.rally.sharingWatermark";
const MIN_OUTAGE_MS = 600_000;
const OUTAGE_INTERVALS = 4;
/** Time after a self-healed report without another one, which would be about the same outage. */
const REPORT_PAUSE_MS = 60_000;

const watermarkSchema = v.object({
  rallyId: v.string(),
  at: v.number(),
  /** Identifies the process that wrote it. */
  epoch: v.string(),
});
type RallySharingWatermark = v.InferOutput<typeof watermarkSchema>;
type Cause = RallySharingOutage["cause"];

let watermark: Promise<RallySharingWatermark | null> | null = null;
let lastDeliveryAt = 0;
let selfHealedAt = 0;

const loadWatermark = () =>
  (watermark ??= storage
    .getItem(KEY)
    .then((text) => (text === null ? null : v.parse(watermarkSchema, JSON.parse(text))))
    .catch(() => null));

function saveWatermark(rallyId: string): void {
  const saved = { rallyId, at: Date.now(), epoch: DELIVERY_LOG_EPOCH };
  watermark = Promise.resolve(saved);
  storage.setItem(KEY, JSON.stringify(saved)).catch(() => {});
}

export function clearRallySharingWatermark(): void {
  watermark = Promise.resolve(null);
  storage.write({ remove: [[KEY, KEY]] }).catch(() => {});
}

export function noteRallyDelivery(): void {
  lastDeliveryAt = Date.now();
}

/** When the rally last received fixes from the location service; 0 in a process without any. */
export const getLastRallyTaskDeliveryAt = () => lastDeliveryAt;

function outageThresholdMs(baselineMs?: number | null): number {
  const { intervalMs } = resolveRallyProfile("normal", baselineMs);
  return Math.max(OUTAGE_INTERVALS * intervalMs, MIN_OUTAGE_MS);
}

/** Whether there is an outage since the watermark that has not been reported. */
const isOutage = ({ at }: RallySharingWatermark, baselineMs?: number | null) =>
  Date.now() - at >= outageThresholdMs(baselineMs) && msSince(selfHealedAt) > REPORT_PAUSE_MS;

function report({ at }: RallySharingWatermark, cause: Cause, note = ""): RallySharingOutage {
  const to = Date.now();
  const minutes = Math.round((to - at) / 60_000);
  const detail = `sharing gap ${minutes} min — ${cause}${note}`;
  logLocationEvent("outage", detail);
  rwarn(`[rally] SHARING OUTAGE — ${detail}, from ${atClock(at)} to ${atClock(to)}`);
  const outage = { from: at, to, cause };
  useAppStore.getState().setRallySharingOutage(outage);
  return outage;
}

function causeOf({ at, epoch }: RallySharingWatermark, isRunning: boolean): Cause {
  if (epoch !== DELIVERY_LOG_EPOCH) return "process-killed";
  if (!isRunning) return "service-stopped";
  return lastDeliveryAt > at ? "writes-failing" : "no-fixes";
}

/**
 * Reports an outage that may still go on, and returns it. `isRunning` tells whether the location service
 * runs for the rally, `baselineMs` is the developers' normal interval.
 */
export async function noteRallySharingOutage(
  rallyId: string,
  isRunning: boolean,
  baselineMs?: number | null,
): Promise<RallySharingOutage | null> {
  const saved = await loadWatermark();
  if (saved?.rallyId !== rallyId) {
    saveWatermark(rallyId);
    return null;
  }
  if (!isOutage(saved, baselineMs)) return null;
  saveWatermark(rallyId);
  return report(saved, causeOf(saved, isRunning));
}

/** To be called after each successful publish. Reports an outage that has ended with it. */
export async function markRallySharingHealthy(rallyId: string): Promise<void> {
  const saved = await loadWatermark();
  saveWatermark(rallyId);
  const { devRallyNormalIntervalMs } = useAppStore.getState();
  if (saved?.rallyId !== rallyId || !isOutage(saved, devRallyNormalIntervalMs)) return;
  selfHealedAt = Date.now();
  const cause = saved.epoch === DELIVERY_LOG_EPOCH ? "no-fixes" : "process-killed";
  report(saved, cause, " (self-healed)");
}
