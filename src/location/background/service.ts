import { rlog, rwarn } from "@/location/log";
import { getAppState } from "@/platform/appState";
import {
  defineLocationTask,
  isLocationTaskRunning,
  startLocationTask,
  stopLocationTask,
} from "@/platform/backgroundLocation";
import { isGpsKilled } from "@/platform/gpsKillSwitch";
import type { LocationFix } from "@/platform/location";
import { onceHydrated, useAppStore } from "@/store/appStore";
import {
  logLocationEvent,
  noteDelivery,
  startDeliveryHeartbeat,
  stopDeliveryHeartbeat,
} from "./deliveryLog";
import {
  type ConsumerRequest,
  composeRequest,
  describeRequest,
  sameLocationShape,
  sameRequest,
  toUpdates,
} from "./request";
import { serialPasses } from "./serialPasses";

const LOCATION_TASK = "pellmora-location";
/** Tasks of early releases, each for one consumer: a phone may still run one after an update. */
const LEGACY_TASKS = ["pellmora-trail-location", "pellmora-rally-location"];

/** Who uses positions that come without a screen, in the order in which they get them. */
export interface LocationConsumer {
  name: string;
  /** Whether it has no use for positions as the stored state is now. */
  isIdle: () => boolean;
  handle: (fixes: readonly LocationFix[]) => void | Promise<void>;
}

const consumers: LocationConsumer[] = [];
/** What each consumer asks in this process; null when it asks for nothing, absent when unheard. */
const requests = new Map<string, ConsumerRequest | null>();
/** What this process last handed to the phone. */
let applied: ConsumerRequest | null = null;

/** Of this process; `startedAt` is when positions were last asked for in another way, 0 while none are. */
const done = { startedAt: 0, lastDeliveryAt: 0, deliveryCount: 0, fixCount: 0 };

const isRunning = () => isLocationTaskRunning(LOCATION_TASK);
const storeHydrated = () => new Promise<void>((resolve) => onceHydrated(resolve));

async function handleFixes(fixes: LocationFix[]): Promise<void> {
  if (isGpsKilled()) return rlog("[location] delivery dropped — dev GPS kill switch");
  noteDelivery(fixes.length, fixes.at(-1)?.timestamp);
  done.lastDeliveryAt = Date.now();
  done.deliveryCount += 1;
  done.fixCount += fixes.length;
  if (fixes.length === 0) return rlog("[location] task fired with no locations");
  await storeHydrated();
  const handled = consumers.map(async ({ name, handle }) => {
    try {
      await handle(fixes);
    } catch (error) {
      rwarn(`[location] ${name} consumer threw:`, error);
    }
  });
  // None waits for another, whose disk or network may be slow; the phone stays awake for all.
  await Promise.all(handled);
}

/**
 * Runs with the app's first code: a phone may start the process only to deliver positions. Returns
 * its stop.
 */
export function startLocationService(all: readonly LocationConsumer[]): () => void {
  consumers.push(...all);
  const started = "the app's logic has started in this process";
  rlog(`[location] ${started}`);
  logLocationEvent("start", started);
  defineLocationTask(LOCATION_TASK, handleFixes, (error) =>
    rwarn("[location] task error:", error.message),
  );
  const endStoreWatch = useAppStore.subscribe((state, before) => {
    if (state.devGpsKillSwitch !== before.devGpsKillSwitch) void reconcileLocationService();
  });
  return () => {
    endStoreWatch();
    consumers.splice(0);
  };
}

export interface LocationServiceStatus extends Readonly<typeof done> {
  /** Also when an earlier process has started it. */
  running: boolean;
  /** Who asks for positions. */
  consumers: string[];
  applied: ConsumerRequest | null;
}

export async function getLocationServiceStatus(): Promise<LocationServiceStatus> {
  return {
    ...done,
    running: await isRunning(),
    consumers: consumers.flatMap(({ name }) => (requests.get(name) ? [name] : [])),
    applied,
  };
}

/** Say `reconcileLocationService` next. */
export function setConsumerRequest(name: string, request: ConsumerRequest | null): void {
  requests.set(name, request);
}

export async function isConsumerRunning(name: string): Promise<boolean> {
  return Boolean(requests.get(name)) && isRunning();
}

/** Also true for a service that an earlier process has started. */
export const isLocationServiceLive = isRunning;

/** The latest sign that the phone delivers, or was asked to anew; 0 in a process without any. */
export const lastLocationServiceSign = () => Math.max(done.lastDeliveryAt, done.startedAt);

async function stop(reason: string): Promise<void> {
  applied = null;
  done.startedAt = 0;
  if (!(await isRunning())) return;
  rlog("[location] STOPPING service —", reason);
  await stopLocationTask(LOCATION_TASK).catch((error: unknown) =>
    rwarn("[location] stop failed:", error),
  );
  stopDeliveryHeartbeat();
  logLocationEvent("stop", reason);
}

async function start(request: ConsumerRequest, names: string): Promise<void> {
  if (getAppState() !== "active") {
    return rlog("[location] start deferred — backgrounded, nothing running to update");
  }
  await startLocationTask(LOCATION_TASK, toUpdates(request));
  if (!(await isRunning())) {
    applied = null;
    throw new Error("The location service did not register after its start");
  }
  applied = request;
  done.startedAt = Date.now();
  startDeliveryHeartbeat();
  const detail = `started for ${names} — ${describeRequest(request)}`;
  rlog(`[location] service ${detail}`);
  logLocationEvent("service", detail);
}

async function update(request: ConsumerRequest): Promise<void> {
  const isSameShape = sameLocationShape(applied, request);
  await startLocationTask(LOCATION_TASK, toUpdates(request));
  applied = request;
  if (!isSameShape) done.startedAt = Date.now();
  startDeliveryHeartbeat();
  const detail = isSameShape
    ? `notification only — ${request.notificationBody}`
    : `updated in place — ${describeRequest(request)}`;
  rlog(`[location] service ${detail}`);
  logLocationEvent("service", detail);
}

let legacyRetired = false;

async function retireLegacyTasks(): Promise<void> {
  if (legacyRetired) return;
  legacyRetired = true;
  for (const task of LEGACY_TASKS) {
    if (!(await isLocationTaskRunning(task))) continue;
    rlog("[location] retiring legacy task", task);
    await stopLocationTask(task).catch(() => {});
  }
}

async function pass(isRestart: boolean): Promise<void> {
  await retireLegacyTasks();
  if (isGpsKilled()) return stop("dev GPS kill switch");
  const asking = consumers.flatMap(({ name }) => {
    const request = requests.get(name);
    return request ? [{ name, request }] : [];
  });
  const request = composeRequest(asking.map((consumer) => consumer.request));
  if (!request) {
    // An earlier process may have started the service for somebody who has yet to speak.
    const unheard = consumers.filter(({ name, isIdle }) => !requests.has(name) && !isIdle());
    if (unheard.length === 0) return stop("all consumers withdrew");
    const names = unheard.map(({ name }) => name).join("+");
    return rlog(
      `[location] stop deferred — no requests yet, but ${names} has not declared this session`,
    );
  }
  if (isRestart) await stop("made anew");
  const restored = applied === null && (await isRunning());
  // The notification of an earlier process's service went with that process.
  if (restored && getAppState() === "active") {
    await stop("adopting a restored task: its request predates this process's foreground service");
  }
  if (!(await isRunning())) return start(request, asking.map(({ name }) => name).join("+"));
  if (!sameRequest(applied, request)) await update(request);
}

const passes = serialPasses(pass);

/** Brings the phone's service in line with what the consumers ask. */
export const reconcileLocationService = () => passes();

/** Makes a service anew that has gone silent. Never from the background, where none can be started. */
export async function forceRestartLocationService(reason: string): Promise<void> {
  if (getAppState() !== "active") {
    return rlog("[location] restart skipped — backgrounded; a stop we can't undo is worse");
  }
  rlog("[location] FORCE RESTART —", reason);
  await passes(true);
}
