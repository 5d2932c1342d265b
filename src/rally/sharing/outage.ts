import * as v from "valibot";
import { msSince } from "@/lib/msSince";
import { DELIVERY_LOG_EPOCH, logLocationEvent } from "@/location/background/deliveryLog";
import { atClock, rwarn } from "@/location/log";
import { storage } from "@/platform/storage";
import { resolveRallyProfile } from "@/rules/rally";
import { useAppStore } from "@/store/appStore";
import type { RallySharingOutage } from "@/store/types";

/*
 * When the others last had a position of this phone, kept over restarts: a longer silence is told to
 * the user once it is over, with what is known of its cause.
 */
const KEY = "pellmora.rally.sharingWatermark";
const LEAST_OUTAGE_MS = 600_000;
const OUTAGE_INTERVALS = 4;
/** What ends by itself is noticed in two places at once. */
const REPORTED_MS = 60_000;

const watermarkSchema = v.object({ rallyId: v.string(), at: v.number(), epoch: v.string() });
type Watermark = v.InferOutput<typeof watermarkSchema>;
type Cause = RallySharingOutage["cause"];

let kept: Promise<Watermark | null> | null = null;
let deliveredAt = 0;
let reportedAt = 0;

const load = () =>
  (kept ??= storage
    .getItem(KEY)
    .then((text) => (text === null ? null : v.parse(watermarkSchema, JSON.parse(text))))
    .catch(() => null));

function mark(rallyId: string): void {
  const watermark = { rallyId, at: Date.now(), epoch: DELIVERY_LOG_EPOCH };
  kept = Promise.resolve(watermark);
  storage.setItem(KEY, JSON.stringify(watermark)).catch(() => {});
}

export function clearRallySharingWatermark(): void {
  kept = Promise.resolve(null);
  storage.write({ remove: [[KEY, KEY]] }).catch(() => {});
}

/** Positions arrive, whether or not they get any further. */
export function noteRallyDelivery(): void {
  deliveredAt = Date.now();
}

/** When positions last arrived for a rally; 0 in a process without any. */
export const getLastRallyDeliveryAt = () => deliveredAt;

function isOutage({ at }: Watermark): boolean {
  const { devRallyNormalIntervalMs } = useAppStore.getState();
  const { intervalMs } = resolveRallyProfile("normal", devRallyNormalIntervalMs);
  return Date.now() - at >= Math.max(OUTAGE_INTERVALS * intervalMs, LEAST_OUTAGE_MS);
}

function report({ at }: Watermark, cause: Cause, note = ""): void {
  const to = Date.now();
  const minutes = Math.round((to - at) / 60_000);
  const detail = `sharing gap ${minutes} min — ${cause}${note}`;
  logLocationEvent("outage", detail);
  rwarn(`[rally] SHARING OUTAGE — ${detail}, from ${atClock(at)} to ${atClock(to)}`);
  useAppStore.getState().setRallySharingOutage({ from: at, to, cause });
}

/** Looks for a silence that may still go on. */
export async function noteRallySharingOutage(rallyId: string, isRunning: boolean): Promise<void> {
  const watermark = await load();
  if (watermark?.rallyId !== rallyId) return mark(rallyId);
  if (!isOutage(watermark) || msSince(reportedAt) <= REPORTED_MS) return;
  let cause: Cause = "no-fixes";
  if (watermark.epoch !== DELIVERY_LOG_EPOCH) cause = "process-killed";
  else if (!isRunning) cause = "service-stopped";
  else if (deliveredAt > watermark.at) cause = "writes-failing";
  mark(rallyId);
  report(watermark, cause);
}

/** The others have a position again. */
export async function markRallySharingHealthy(rallyId: string): Promise<void> {
  const watermark = await load();
  mark(rallyId);
  if (watermark?.rallyId !== rallyId || !isOutage(watermark)) return;
  if (msSince(reportedAt) <= REPORTED_MS) return;
  reportedAt = Date.now();
  const isOldProcess = watermark.epoch !== DELIVERY_LOG_EPOCH;
  report(watermark, isOldProcess ? "process-killed" : "no-fixes", " (self-healed)");
}
