import { rallyUid } from "@/account/credential";
import { currentRestPhase, isRefused, restPut, SERVER_TIME } from "@/account/rest";
import type { LatLng } from "@/geo/types";
import { msSince } from "@/lib/msSince";
import { rlog, rwarn } from "@/location/log";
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
import { checkMembership, leaveIfOver } from "./rallyEnd";

/** At most one line about a held fix in this time. */
const REJECTION_LINES_MS = 60_000;
/** Longer than a request and its token may take. */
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

/** The last attempt, whatever its outcome. */
let last: (LatLng & { at: number; rallyId: string }) | null = null;
/** Null while this process has published nothing to the active rally. */
export const getLastPublished = () => (last?.rallyId === activeRallyId() ? last : null);
export const getLastRallyPublishAt = () => getLastPublished()?.at ?? 0;

/*
 * The accuracy gate: a coarse fix is held for a while, since a better one may follow.
 */

export const isCoarse = (accuracyM: number | null | undefined): accuracyM is number =>
  accuracyM != null && accuracyM > RALLY_ACCURACY_GATE_M;

/** The first coarse fix of a process that has published nothing. */
let coarseSince = 0;
let rejectionAt = 0;

function isHeld(accuracyM: number | null | undefined): boolean {
  if (!isCoarse(accuracyM)) return false;
  coarseSince ||= Date.now();
  const { rallyUpdateMode, devRallyNormalIntervalMs } = useAppStore.getState();
  const { intervalMs } = resolveRallyProfile(rallyUpdateMode, devRallyNormalIntervalMs);
  const waitedMs = msSince(getLastPublished()?.at ?? coarseSince);
  const limitMs = Math.min(
    intervalMs * RALLY_ACCURACY_GATE_STALENESS_INTERVALS,
    RALLY_ACCURACY_GATE_MAX_STALENESS_MS,
  );
  const radius = Math.round(accuracyM);
  if (waitedMs >= limitMs) {
    const waited = Math.round(waitedMs / 1000);
    rwarn(`[rally] publishing a COARSE fix — ${radius} m, nothing better in ${waited} s`);
    return false;
  }
  if (msSince(rejectionAt) >= REJECTION_LINES_MS) {
    rejectionAt = Date.now();
    const left = Math.round((limitMs - waitedMs) / 1000);
    rwarn(
      `[rally] fix rejected — accuracy ${radius} m (gate ${RALLY_ACCURACY_GATE_M} m); publishing anyway in ${left} s`,
    );
  }
  return true;
}

/** Battery state sampled at the previous attempt, so that publishing never waits for it. */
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
 * Requests go out one at a time, and only the newest fix waits for its turn: a slow request can't put an
 * older position over a newer one.
 */

let inFlight: Attempt | null = null;
let next: Attempt | null = null;
let landed: Attempt | null = null;
let sending: Promise<void> = Promise.resolve();

let hasFailed = false;
/** Whether the others lack the latest position. */
export const hasLastFailed = () => hasFailed;

/** The time of the newest fix that the others have or are about to get; 0 without one. */
export function getNewestPublishedFixAt(): number {
  const times = [landed, inFlight, next].flatMap((attempt) =>
    attempt?.rallyId === activeRallyId() ? [attempt!.entry.fixedAt ?? attempt!.entry.at] : [],
  );
  // A time in the future comes from a clock that has been set back since.
  return Math.max(0, ...times.filter((at) => at <= Date.now()));
}

function settle(attempt: Attempt, reason?: string): void {
  const { entry, rallyId } = attempt;
  // It was given up before its reply came.
  if (entry.status !== "pending") return;
  hasFailed = reason !== undefined;
  if (reason === undefined) {
    entry.status = "ok";
    landed = attempt;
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
    // Reaped meanwhile: another run sends the rest.
    if (inFlight !== attempt) return;
    inFlight = null;
  }
}

/** A phone may suspend a request together with its time limit; the next ones must not wait for it. */
function reapStalledPublish(): void {
  if (!inFlight || msSince(inFlight.entry.at) < STALLED_MS) return;
  const phase = currentRestPhase();
  settle(inFlight, phase ? `stalled-${phase}` : "stalled");
  inFlight = null;
}

let wasNotReady = false;

/**
 * Publishes a position to the active rally, and completes when no attempt is in flight any more. False
 * for one that was not sent: it is too coarse, older than the last one, or there is no rally or user.
 */
export async function publishRallyPosition(
  { latitude, longitude, accuracy }: Position,
  fixedAt: number | undefined,
  source: RallyPublishLogEntry["source"],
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
  if (leaveIfOver()) return false;
  const at = Date.now();
  if ((fixedAt ?? at) < getNewestPublishedFixAt()) {
    rlog(`[rally] ${source} fix held back — the group has a newer one`);
    return false;
  }
  if (isHeld(accuracy)) return false;

  rejectionAt = 0;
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
