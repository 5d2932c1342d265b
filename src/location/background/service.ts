import { serialPasses } from "@/lib/serialPasses";
import { wait } from "@/lib/wait";
import { rlog, rwarn } from "@/location/log";
import { onNewPosition } from "@/location/sharedLocation";
import { getAppState, onAppStateChange } from "@/platform/appState";
import {
  defineLocationTask,
  isLocationServiceForeground,
  isLocationTaskRunning,
  startLocationTask,
  stopLocationTask,
} from "@/platform/backgroundLocation";
import { isGpsKilled } from "@/platform/gpsKillSwitch";
import { areServicesEnabled, type LocationFix } from "@/platform/location";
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
  startOptions,
} from "./request";

export const LOCATION_TASK = "pellmora-location";
/** Tasks of early versions, which may still run after an update. */
export const TRAIL_LOCATION_TASK = "pellmora-trail-location";
const RALLY_LOCATION_TASK = "pellmora-rally-location";

/** A feature that handles fixes in the background, like the trail recording. */
export interface LocationConsumer {
  name: string;
  /** Whether the stored state shows that it needs no positions. */
  isIdle: () => boolean;
  handle: (fixes: readonly LocationFix[]) => void | Promise<void>;
}

const consumers: LocationConsumer[] = [];
/**
 * By consumer: its request, null if it needs none, absent before it has called
 * `setConsumerRequest`.
 */
const requests = new Map<string, ConsumerRequest | null>();
/**
 * The request that the system's service runs with; null if this process hasn't started it, or if it has
 * ended since.
 */
let applied: ConsumerRequest | null = null;
/**
 * The service runs, but gets no positions until they are requested again. This happens if the phone's
 * location was off at the last request, or if a browser has ended the permission.
 */
let isWithoutPositions = false;

/**
 * Android 16 limits the time per day that deliveries stay open, and then hands over no more fixes. So
 * while several consumers need fixes, each delivery waits only this long for each of them, and their
 * work goes on after it.
 */
const SHARED_WAIT_MS = 2000;

/** Counters of this process. `startedAt`: last start or change of the request, 0 while stopped. */
const counters = { startedAt: 0, lastDeliveryAt: 0, deliveryCount: 0, fixCount: 0 };

/** Also true for a service that an earlier process has started. */
export const isLocationServiceRunning = () => isLocationTaskRunning(LOCATION_TASK);
export const storeHydrated = () => new Promise<void>((resolve) => onceHydrated(resolve));

/** Never rejects, so that one consumer can't keep the fixes from the next. */
async function handOver({ name, handle }: LocationConsumer, fixes: LocationFix[]): Promise<void> {
  try {
    await handle(fixes);
  } catch (error) {
    rwarn(`[location] ${name} consumer threw:`, error);
  }
}

async function handleFixes(fixes: LocationFix[]): Promise<void> {
  if (isGpsKilled()) return rlog("[location] delivery dropped — dev GPS kill switch");
  noteDelivery(1, fixes.length, fixes.at(-1)?.timestamp);
  counters.lastDeliveryAt = Date.now();
  counters.deliveryCount += 1;
  counters.fixCount += fixes.length;
  if (fixes.length === 0) return rlog("[location] task fired with no locations");
  await storeHydrated();
  // Without a screen there are no requests, and each delivery waits for all work: Expo ends that process's
  // JavaScript 2 s after the last delivery.
  const isShared = [...requests.values()].filter(Boolean).length > 1;
  for (const consumer of consumers) {
    const handled = handOver(consumer, fixes);
    await (isShared ? Promise.race([handled, wait(SHARED_WAIT_MS)]) : handled);
  }
}

/**
 * Call it when the process starts: the system may start the process only to deliver fixes. Returns
 * a function that stops the service's code.
 */
export function startLocationService(all: readonly LocationConsumer[]): () => void {
  consumers.push(...all);
  const started = "the app's logic has started in this process";
  rlog(`[location] ${started}`);
  logLocationEvent("start", started);
  defineLocationTask(LOCATION_TASK, handleFixes, (error) => {
    rwarn("[location] task error:", error.message);
    isWithoutPositions = true;
  });
  const endSwitchWatch = useAppStore.subscribe(
    (state) => state.devGpsKillSwitch,
    () => void reconcileLocationService(),
  );
  const endPositionWatch = onNewPosition(() => {
    if (!isWithoutPositions) return;
    reconcileLocationService().catch((error: unknown) =>
      rwarn("[location] start with positions failed:", error),
    );
  });
  const endAppStateWatch = onAppStateChange((appState) => {
    // The service may end when the app is swiped away. Its consumers call `reconcileLocationService`
    // when the app returns, which then starts it anew.
    if (appState === "active" && isLocationServiceForeground() === false) applied = null;
  });
  return () => {
    endSwitchWatch();
    endPositionWatch();
    endAppStateWatch();
    consumers.splice(0);
  };
}

export interface LocationServiceStatus extends Readonly<typeof counters> {
  /** Also true if an earlier process has started it. */
  running: boolean;
  /** Names of the consumers with a request. */
  consumers: string[];
  applied: ConsumerRequest | null;
}

export async function getLocationServiceStatus(): Promise<LocationServiceStatus> {
  return {
    ...counters,
    running: await isLocationServiceRunning(),
    consumers: consumers.flatMap(({ name }) => (requests.get(name) ? [name] : [])),
    applied,
  };
}

/** Takes effect with the next `reconcileLocationService`. */
export function setConsumerRequest(name: string, request: ConsumerRequest | null): void {
  requests.set(name, request);
}

export const getConsumerRequest = (name: string) => requests.get(name) ?? null;
export const hasConsumerRequest = (name: string) => getConsumerRequest(name) !== null;

export async function isConsumerRunning(name: string): Promise<boolean> {
  return hasConsumerRequest(name) && isLocationServiceRunning();
}

/** The system may have ended the service although its task is still registered. */
export const isLocationServiceLive = async (): Promise<boolean> =>
  isLocationServiceForeground() ?? isLocationServiceRunning();

/** Ms since the epoch; 0 if this process has received no fixes. */
export const getLastLocationDeliveryAt = () => counters.lastDeliveryAt;
export const getLocationServiceStartedAt = () => counters.startedAt;

export async function stopLocationService(reason: string): Promise<void> {
  if (!(await isLocationServiceRunning())) return;
  counters.startedAt = 0;
  rlog("[location] STOPPING service —", reason);
  await stopLocationTask(LOCATION_TASK).catch((error: unknown) =>
    rwarn("[location] stop failed:", error),
  );
  stopDeliveryHeartbeat();
  logLocationEvent("stop", reason);
}

async function applyRequest(request: ConsumerRequest): Promise<void> {
  await startLocationTask(LOCATION_TASK, startOptions(request));
  isWithoutPositions = !(await areServicesEnabled());
}

async function start(request: ConsumerRequest, names: string): Promise<void> {
  if (getAppState() !== "active") {
    return rlog("[location] start deferred — backgrounded, nothing running to update");
  }
  await applyRequest(request);
  if (!(await isLocationServiceRunning())) {
    applied = null;
    throw new Error("The location service did not register after its start");
  }
  applied = request;
  counters.startedAt = Date.now();
  startDeliveryHeartbeat();
  const detail = `started for ${names} — ${describeRequest(request)}`;
  rlog(`[location] service ${detail}`);
  logLocationEvent("service", detail);
}

async function update(request: ConsumerRequest): Promise<void> {
  const isSameShape = sameLocationShape(applied, request);
  await applyRequest(request);
  applied = request;
  if (!isSameShape) counters.startedAt = Date.now();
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
  for (const task of [TRAIL_LOCATION_TASK, RALLY_LOCATION_TASK]) {
    if (!(await isLocationTaskRunning(task))) continue;
    rlog("[location] retiring legacy task", task);
    await stopLocationTask(task).catch(() => {});
  }
}

/** Stops the service and forgets its request, so that the next pass can start it again. */
async function end(reason: string): Promise<void> {
  applied = null;
  isWithoutPositions = false;
  await stopLocationService(reason);
}

async function runPass(): Promise<void> {
  await retireLegacyTasks();
  if (isGpsKilled()) return end("dev GPS kill switch");
  const asking = consumers.flatMap(({ name }) => {
    const request = requests.get(name);
    return request ? [{ name, request }] : [];
  });
  const request = composeRequest(asking.map((consumer) => consumer.request));
  if (!request) {
    // An earlier process may have started it for a consumer that hasn't called yet.
    const undeclared = consumers.filter(({ name, isIdle }) => !requests.has(name) && !isIdle());
    if (undeclared.length === 0) return end("all consumers withdrew");
    const names = undeclared.map(({ name }) => name).join("+");
    return rlog(
      `[location] stop deferred — no requests yet, but ${names} has not declared this session`,
    );
  }
  if (getAppState() === "active" && (await isLocationServiceRunning())) {
    // The task is still registered, but its service and the notification are gone.
    if (applied === null) {
      await end("adopting a restored task: its request predates this process's foreground service");
    } else if (Boolean(applied.outlivesApp) !== Boolean(request.outlivesApp)) {
      await end("a running service keeps what happens to it when the app is swiped away");
    }
  }
  if (!(await isLocationServiceRunning()))
    return start(request, asking.map(({ name }) => name).join("+"));
  const canRequestAgain = isWithoutPositions && getAppState() === "active";
  if (canRequestAgain && (await areServicesEnabled())) applied = null;
  if (sameRequest(applied, request)) return;
  // Android refuses it in the background. Both consumers ask again when the app returns.
  if (getAppState() !== "active") return rlog("[location] update deferred — backgrounded");
  await update(request);
}

const passes = serialPasses(runPass);

/** Starts, updates or stops the system's service according to the consumers' requests. */
export const reconcileLocationService = () => passes();

/**
 * Restarts a service that delivers nothing; true if it runs afterwards. Only in the foreground: the
 * system allows no start from the background.
 */
export async function forceRestartLocationService(reason: string): Promise<boolean> {
  if (![...requests.values()].some(Boolean)) return false;
  if (getAppState() !== "active") {
    rlog("[location] restart skipped — backgrounded; a stop we can't undo is worse");
    return false;
  }
  rwarn("[location] FORCE RESTART —", reason);
  await end(`force restart: ${reason}`);
  await reconcileLocationService();
  const isRunning = await isLocationServiceRunning();
  rlog("[location] force restart", isRunning ? "succeeded" : "FAILED — still not running");
  return isRunning;
}
