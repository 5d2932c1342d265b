import { rallyUid } from "@/cloud/credential";
import { currentRestPhase, isRefused, restPut, SERVER_TIME } from "@/cloud/rest";
import { isCoarse } from "@/geo/accuracy";
import type { LatLng } from "@/geo/types";
import { msSince } from "@/lib/msSince";
import { rlog, rwarn } from "@/location/log";
import { isOutdated } from "@/location/positionAge";
import { readPower } from "@/platform/power";
import type { RallyPosition } from "@/rally/core/records";
import {
  RALLY_ACCURACY_GATE_M,
  RALLY_ACCURACY_GATE_MAX_STALENESS_MS,
  RALLY_ACCURACY_GATE_STALENESS_INTERVALS,
  resolveRallyProfile,
} from "@/rules/rally";
import { useAppStore } from "@/store/appStore";
import { markRallySharingHealthy } from "./outage";
import { publishLog, type RallyPublishLogEntry } from "./publishLog";
import { checkMembership, leaveIfExpired } from "./rallyEnd";

/** Minimum time between two log lines about held fixes. */
const REJECTION_LOG_INTERVAL_MS = 60_000;
/** Longer than the time limits of a request and its token. */
const STALLED_MS = 65_000;

interface Position extends LatLng {
  accuracy?: number | null | undefined;
}

interface Attempt {
  rallyId: string;
  uid: string;
  entry: RallyPublishLogEntry;
  position: object;
}

const activeRallyId = () => useAppStore.getState().activeRally?.id;

/** The last attempt to publish, whatever its outcome. */
let last: (LatLng & { at: number; rallyId: string }) | null = null;
/** Null if this process has published nothing to the active rally. */
export const getLastPublished = () => (last?.rallyId === activeRallyId() ? last : null);
export const getLastRallyPublishAt = () => getLastPublished()?.at ?? 0;

/** The last fix was coarse or old, and no better one has been published since. */
let needsBetterFix = false;
export const awaitsBetterFix = () => needsBetterFix;

/** Time of the first coarse fix in this process. */
let coarseSince = 0;
let rejectionLoggedAt = 0;

/** The accuracy gate: a coarse fix is held back for a while, since a better one may follow. */
function isHeld(accuracyM: number | null | undefined): boolean {
  if (!isCoarse(accuracyM)) return false;
  coarseSince ||= Date.now();
  const { rallyUpdateMode, devRallyNormalIntervalMs } = useAppStore.getState();
  const published = getLastPublished();
  // The others see no position at all before the first one, so it waits only briefly.
  const mode = published ? rallyUpdateMode : "boost";
  const { intervalMs } = resolveRallyProfile(mode, devRallyNormalIntervalMs);
  const waitedMs = msSince(published?.at ?? coarseSince);
  const limitMs = Math.min(
    intervalMs * RALLY_ACCURACY_GATE_STALENESS_INTERVALS,
    RALLY_ACCURACY_GATE_MAX_STALENESS_MS,
  );
  const accuracy = Math.round(accuracyM!);
  if (waitedMs >= limitMs) {
    const waited = Math.round(waitedMs / 1000);
    rwarn(`[rally] publishing a COARSE fix — ${accuracy} m, nothing better in ${waited} s`);
    return false;
  }
  if (msSince(rejectionLoggedAt) >= REJECTION_LOG_INTERVAL_MS) {
    rejectionLoggedAt = Date.now();
    const left = Math.round((limitMs - waitedMs) / 1000);
    rwarn(
      `[rally] fix rejected — accuracy ${accuracy} m (gate ${RALLY_ACCURACY_GATE_M} m); publishing anyway in ${left} s`,
    );
  }
  return true;
}

/** Battery state at the previous attempt, so that publishing never waits for it. */
let battery: Pick<RallyPosition, "battery" | "charging"> = {};
function refreshRallyBattery(): void {
  void readPower().then(({ level, charging }) => {
    battery = {
      ...(level !== undefined && { battery: level }),
      ...(charging !== undefined && { charging }),
    };
  });
}
refreshRallyBattery();

/*
 * Requests are sent one at a time, and only the newest fix waits for its turn. So a slow request can't
 * replace a newer position with an older one.
 */

let inFlight: Attempt | null = null;
let next: Attempt | null = null;
let confirmed: Attempt | null = null;
let sending: Promise<void> = Promise.resolve();

/** Start of the last successful attempt; 0 without one. */
export const getLastSuccessfulPublishAt = () => confirmed?.entry.at ?? 0;

/** Time of the newest fix that is published or about to be; 0 without one. */
export function getNewestPublishedFixAt(): number {
  const times = [confirmed, inFlight, next].flatMap((attempt) =>
    attempt?.rallyId === activeRallyId() ? [attempt!.entry.fixedAt ?? attempt!.entry.at] : [],
  );
  // A time in the future means that the clock has been set back.
  return Math.max(0, ...times.filter((at) => at <= Date.now()));
}

function settle(attempt: Attempt, reason?: string): void {
  const { entry, rallyId } = attempt;
  // Already reaped as stalled.
  if (entry.status !== "pending") return;
  if (reason === undefined) {
    entry.status = "ok";
    confirmed = attempt;
    const { accuracy, source, at, fixedAt = at } = entry;
    // A resumed page first delivers its last known position, and then none for up to five minutes.
    needsBetterFix = isCoarse(accuracy) || (source === "task" && isOutdated(at - fixedAt));
    void markRallySharingHealthy(rallyId);
    rlog("[rally] published", entry.lat, entry.lng);
  } else {
    entry.status = "failed";
    entry.reason = reason;
    rwarn(`[rally] publish FAILED — ${reason} — group will not see this fix`);
  }
  publishLog.save();
  // The database takes positions from members only, and only until the rally's end.
  if (isRefused(reason)) void checkMembership(rallyId);
}

async function sendAll(): Promise<void> {
  while (next) {
    const attempt = next;
    [inFlight, next] = [attempt, null];
    const { rallyId, uid, position } = attempt;
    if (activeRallyId() === rallyId) {
      const result = await restPut(`rallies/${rallyId}/positions/${uid}`, position);
      settle(attempt, result.ok ? undefined : result.reason);
    } else settle(attempt, "left");
    // Reaped as stalled: another run sends the rest.
    if (inFlight !== attempt) return;
    inFlight = null;
  }
}

/** Gives up an attempt that hangs. Its time limit may not fire, since the system suspends timers too. */
function reapStalledPublish(): void {
  if (!inFlight || msSince(inFlight.entry.at) < STALLED_MS) return;
  const phase = currentRestPhase();
  settle(inFlight, phase ? `stalled-${phase}` : "stalled");
  inFlight = null;
}

let wasNotReady = false;

/**
 * Publishes a position to the active rally and waits until all attempts have ended. Returns false if it
 * was not sent, because it is coarse, older than the last one, or there is no rally or user.
 */
export async function publishRallyPosition(
  { latitude, longitude, accuracy }: Position,
  fixedAt: number | undefined,
  source: RallyPublishLogEntry["source"] = "task",
): Promise<boolean> {
  const uid = rallyUid();
  const { activeRally, rallyBoostUntil } = useAppStore.getState();
  if (uid === null || !activeRally) {
    if (!wasNotReady) {
      const state = { hasUid: uid !== null, rallyId: activeRally?.id };
      rwarn("[rally] publish skipped — not ready yet", state);
    }
    wasNotReady = true;
    return false;
  }
  wasNotReady = false;
  if (leaveIfExpired()) return false;
  const at = Date.now();
  if ((fixedAt ?? at) < getNewestPublishedFixAt()) {
    rlog(`[rally] ${source} fix held back — the group has a newer one`);
    return false;
  }
  needsBetterFix ||= isCoarse(accuracy);
  if (isHeld(accuracy)) return false;

  rejectionLoggedAt = 0;
  const rallyId = activeRally.id;
  last = { at, latitude, longitude, rallyId };
  const fix = {
    lat: latitude,
    lng: longitude,
    accuracy: accuracy ?? null,
    ...(fixedAt !== undefined && { fixedAt }),
  };
  const boost = rallyBoostUntil > at && { boostedUntil: rallyBoostUntil };
  const position = { ...fix, ...battery, updatedAt: SERVER_TIME, ...boost };
  refreshRallyBattery();
  const entry = { at, ...fix, source, status: "pending", transport: "rest" } as const;
  publishLog.add(entry);
  reapStalledPublish();
  if (next) settle(next, "superseded");
  next = { rallyId, uid, entry, position };
  if (!inFlight) sending = sendAll();
  await sending;
  return true;
}
