import * as v from "valibot";
import { msSince } from "@/lib/msSince";
import { DELIVERY_LOG_EPOCH, logLocationEvent } from "@/location/background/deliveryLog";
import { atClock, rwarn } from "@/location/log";
import { storage } from "@/platform/storage";
import { resolveRallyProfile } from "@/rules/rally";
import { useAppStore } from "@/store/appStore";
import type { RallySharingOutage } from "@/store/types";

/*
 * The sharing watermark is the time at which a position last reached the others. It is stored, so that a
 * gap is noticed and reported to the user also when the system has killed the process.
 */
const KEY = "pellmora.rally.sharingWatermark";
const LEAST_OUTAGE_MS = 600_000;
const OUTAGE_INTERVALS = 4;
/** After a report of a successful publish, the publisher doesn't report the same gap again. */
const REPORTED_MS = 60_000;

const watermarkSchema = v.object({
  rallyId: v.string(),
  at: v.number(),
  /** Of the process that wrote it. */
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

function outageThresholdMs(): number {
  const { devRallyNormalIntervalMs } = useAppStore.getState();
  const { intervalMs } = resolveRallyProfile("normal", devRallyNormalIntervalMs);
  return Math.max(OUTAGE_INTERVALS * intervalMs, LEAST_OUTAGE_MS);
}

/** Null unless the watermark belongs to the rally and a gap since then is still to be reported. */
function gapSince(saved: RallySharingWatermark | null, rallyId: string) {
  const isGap = saved?.rallyId === rallyId && Date.now() - saved.at >= outageThresholdMs();
  return isGap && msSince(selfHealedAt) > REPORTED_MS ? saved : null;
}

function report({ at }: RallySharingWatermark, cause: Cause, note = ""): void {
  const to = Date.now();
  const minutes = Math.round((to - at) / 60_000);
  const detail = `sharing gap ${minutes} min — ${cause}${note}`;
  logLocationEvent("outage", detail);
  rwarn(`[rally] SHARING OUTAGE — ${detail}, from ${atClock(at)} to ${atClock(to)}`);
  useAppStore.getState().setRallySharingOutage({ from: at, to, cause });
}

function causeOf({ at, epoch }: RallySharingWatermark, isRunning: boolean): Cause {
  if (epoch !== DELIVERY_LOG_EPOCH) return "process-killed";
  if (!isRunning) return "service-stopped";
  return lastDeliveryAt > at ? "writes-failing" : "no-fixes";
}

/** Checks for a gap that may still go on; `isRunning` tells of the location service. */
export async function noteRallySharingOutage(rallyId: string, isRunning: boolean): Promise<void> {
  const saved = await loadWatermark();
  if (saved?.rallyId !== rallyId) return saveWatermark(rallyId);
  const gap = gapSince(saved, rallyId);
  if (!gap) return;
  saveWatermark(rallyId);
  report(gap, causeOf(gap, isRunning));
}

/** To be called after each position that has reached the others. */
export async function markRallySharingHealthy(rallyId: string): Promise<void> {
  const gap = gapSince(await loadWatermark(), rallyId);
  saveWatermark(rallyId);
  if (!gap) return;
  selfHealedAt = Date.now();
  const isOldProcess = gap.epoch !== DELIVERY_LOG_EPOCH;
  report(gap, isOldProcess ? "process-killed" : "no-fixes", " (self-healed)");
}
