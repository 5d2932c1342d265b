import { rlog } from "@/location/log";
import { storedLog } from "@/location/storedLog";
import { getAppState } from "@/platform/appState";
import { readConnection } from "@/platform/connection";
import {
  type BatteryRestriction,
  getBatteryRestriction,
  type PowerState,
  readPower,
} from "@/platform/power";

const FLUSH_INTERVAL_MS = 60_000;
const HEARTBEAT_MS = 300_000;
/** From this many fixes on, all older than BACKLOG_AGE_MS, a delivery counts as a backlog. */
const BACKLOG_FIXES = 20;
const BACKLOG_AGE_MS = 600_000;

type EventKind = "start" | "stop" | "service" | "outage" | "wake" | "heartbeat";

/** An entry of the delivery log. */
export interface DeliveryLogEntry {
  at: number;
  /** Identifies the process that wrote the entry. */
  epoch: string;
  /** Whether the app was in the foreground. */
  fg: boolean;
  battery: BatteryRestriction;
  level?: number;
  charging?: boolean;
  /** "wifi", "cell", "other" or "none"; followed by "?" when the internet is unreachable. */
  net?: string;
  kind: EventKind | "delivery" | "backlog";
  deliveries?: number;
  fixes?: number;
  fixAgeMs?: number;
  detail?: string;
}

type Event = Pick<DeliveryLogEntry, "kind" | "deliveries" | "fixes" | "fixAgeMs" | "detail">;

export const DELIVERY_LOG_EPOCH =
  Date.now().toString(36).slice(-4) + Math.random().toString(36).slice(2, 5);

const log = storedLog<DeliveryLogEntry>("pellmora.location.deliveryLog");
/** Battery and network, read asynchronously after each entry for the next one. */
let power: PowerState = {};
let net: string | undefined;
let pending = { deliveries: 0, fixes: 0, newestFixAt: 0 };
/** Wall clock time: `performance.now()` may stop while the phone sleeps. */
let flushedAt = -Infinity;
let heartbeat: ReturnType<typeof setInterval> | undefined;

function askDevice(): void {
  void readPower().then((state) => (power = state));
  void readConnection().then((connection) => {
    if (!connection) return;
    const { type, isInternetReachable } = connection;
    net = type === "none" || isInternetReachable ? type : `${type}?`;
  });
}

askDevice();

function append(event: Event): void {
  log.add({
    at: Date.now(),
    epoch: DELIVERY_LOG_EPOCH,
    fg: getAppState() === "active",
    battery: getBatteryRestriction(),
    ...power,
    ...(net === undefined ? {} : { net }),
    ...event,
  });
  askDevice();
}

export function logLocationEvent(kind: EventKind, detail?: string): void {
  append({ kind, ...(detail === undefined ? {} : { detail }) });
}

export const logRallyWake = (detail: string) => logLocationEvent("wake", detail);

function flush(): void {
  const { deliveries, fixes, newestFixAt } = pending;
  if (deliveries === 0) return;
  flushedAt = Date.now();
  pending = { deliveries: 0, fixes: 0, newestFixAt: 0 };
  const fixAgeMs = newestFixAt > 0 ? Date.now() - newestFixAt : undefined;
  const isBacklog = fixes >= BACKLOG_FIXES && (fixAgeMs ?? 0) >= BACKLOG_AGE_MS;
  append({
    kind: isBacklog ? "backlog" : "delivery",
    deliveries,
    fixes,
    ...(fixAgeMs === undefined ? {} : { fixAgeMs }),
    ...(isBacklog ? { detail: `held back for ${Math.round(fixAgeMs! / 60_000)} min` } : {}),
  });
}

/** Counts deliveries; at most one entry a minute is made of them. */
export function noteDelivery(
  deliveries: number,
  fixes: number,
  newestFixAt: number | undefined,
): void {
  pending.deliveries += deliveries;
  pending.fixes += fixes;
  pending.newestFixAt = Math.max(pending.newestFixAt, newestFixAt ?? 0);
  const sinceMs = Date.now() - flushedAt;
  // Negative when the clock has been set back.
  if (sinceMs < 0 || sinceMs >= FLUSH_INTERVAL_MS) flush();
}

export function startDeliveryHeartbeat(): void {
  heartbeat ??= setInterval(() => {
    flush();
    logLocationEvent("heartbeat");
  }, HEARTBEAT_MS);
}

export function stopDeliveryHeartbeat(): void {
  clearInterval(heartbeat);
  heartbeat = undefined;
  flush();
}

/** Newest first, with everything counted so far. */
export function loadDeliveryLog(): Promise<DeliveryLogEntry[]> {
  flush();
  return log.load();
}

export async function clearDeliveryLog(): Promise<void> {
  const cleared = await log.clear();
  pending = { deliveries: 0, fixes: 0, newestFixAt: 0 };
  rlog(`[location] delivery log cleared (${cleared} discarded)`);
}
