import { ref, set } from "firebase/database";
import type { LatLng } from "@/geo/types";
import { isRallyConnected, preferRestTransport } from "@/rally/core/connection";
import { db } from "@/rally/core/db";
import { rlog, rwarn } from "@/rally/core/log";
import { currentRestPhase, logTransport, rallyUid, restPut, SERVER_TIME } from "@/rally/core/rest";
import { RALLY_ACCURACY_GATE_M, resolveRallyProfile } from "@/rules/rally";
import { useAppStore } from "@/store/appStore";
import { coarseHoldMs, isCoarse } from "./accuracyGate";
import { batteryOfLastTime } from "./battery";
import { msSince } from "./msSince";
import { markRallySharingHealthy } from "./outage";
import {
  addToPublishLog,
  keepPublishLog,
  type PublishSource,
  type RallyPublishLogEntry,
} from "./publishLog";
import { checkMembership, leaveIfOver } from "./rallyEnd";

const UNCONFIRMED_MS = 20_000;
/** Longer than a request and the token for it may take. */
const STALLED_MS = 35_000;
const REJECTIONS_EVERY_MS = 60_000;

interface Position extends LatLng {
  accuracy?: number | null | undefined;
}

/** What was sent last, whatever became of it; null in a process that has sent nothing. */
let last: (LatLng & { at: number }) | null = null;
export const getLastPublished = () => last;
export const getLastRallyPublishAt = () => last?.at ?? 0;

let newestFixAt = 0;
/** When the newest position was taken that the others may have. */
export const getNewestPublishedFixAt = () => newestFixAt;

/** Since when there have been none but coarse positions in a process that has sent none yet. */
let coarseSince = 0;
let rejectionAt = 0;
let wasNotReady = false;
const inFlight = new Set<RallyPublishLogEntry>();

/** A better position may follow soon: until then the others are better off with the last one. */
function isHeld(accuracyM: number | null | undefined): boolean {
  if (!isCoarse(accuracyM)) return false;
  coarseSince ||= Date.now();
  const { rallyUpdateMode, devRallyNormalIntervalMs } = useAppStore.getState();
  const { intervalMs } = resolveRallyProfile(rallyUpdateMode, devRallyNormalIntervalMs);
  const waitedMs = msSince(last?.at ?? coarseSince);
  const holdMs = coarseHoldMs(intervalMs, waitedMs);
  const radius = Math.round(accuracyM);
  if (holdMs === 0) {
    const waited = Math.round(waitedMs / 1000);
    rwarn(`[rally] publishing a COARSE fix — ${radius} m, nothing better in ${waited} s`);
    return false;
  }
  if (msSince(rejectionAt) >= REJECTIONS_EVERY_MS) {
    rejectionAt = Date.now();
    const left = Math.round(holdMs / 1000);
    rwarn(
      `[rally] fix rejected — accuracy ${radius} m (gate ${RALLY_ACCURACY_GATE_M} m); publishing anyway in ${left} s`,
    );
  }
  return true;
}

/** An attempt that has neither worked nor failed by now never will. */
function reapStalled(): void {
  const phase = currentRestPhase();
  for (const stalled of inFlight) {
    const agoMs = msSince(stalled.at);
    if (agoMs < STALLED_MS) continue;
    inFlight.delete(stalled);
    stalled.status = "failed";
    stalled.reason = phase ? `stalled-${phase}` : "stalled";
    const ago = Math.round(agoMs / 1000);
    rwarn(
      `[rally] previous publish never settled — ${ago} s ago, hung in ${phase ?? "an unknown phase"}`,
    );
  }
}

function settle(entry: RallyPublishLogEntry, rallyId: string, reason?: string): void {
  // Who was given up before comes too late.
  if (!inFlight.delete(entry)) return;
  entry.status = reason === undefined ? "ok" : "failed";
  if (reason !== undefined) entry.reason = reason;
  else void markRallySharingHealthy(rallyId);
  keepPublishLog();
  const place = `${entry.lat} ${entry.lng}`;
  if (reason === undefined) return rlog(`[rally] published (${entry.transport})`, place);
  rwarn(`[rally] publish FAILED (${entry.transport}) — ${reason} — group will not see this fix`);
  // Nobody but a member may write, and only while the rally lasts.
  if (reason === "forbidden" || reason === "sdk-PERMISSION_DENIED") void checkMembership(rallyId);
}

function sendBySocket(path: string, position: object, done: (reason?: string) => void): void {
  const timer = setTimeout(() => {
    const socket = isRallyConnected() ? "up" : "DOWN";
    rwarn(
      `[rally] publish UNCONFIRMED after ${UNCONFIRMED_MS / 1000} s — queued offline, socket is ${socket}`,
    );
  }, UNCONFIRMED_MS);
  set(ref(db, path), position)
    .then(
      () => done(),
      (error: { code?: string }) => done(`sdk-${error.code ?? "error"}`),
    )
    .finally(() => clearTimeout(timer));
}

/**
 * Shares a position with the active rally. False when none was sent: it is too coarse, or there is
 * nobody to send it to. Over the socket it doesn't wait for the answer.
 */
export async function publishRallyPosition(
  { latitude: lat, longitude: lng, accuracy }: Position,
  fixedAt: number | undefined,
  source: PublishSource,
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
  if (leaveIfOver() || isHeld(accuracy)) return false;

  const at = Date.now();
  rejectionAt = 0;
  last = { at, latitude: lat, longitude: lng };
  newestFixAt = Math.max(newestFixAt, fixedAt ?? at);
  reapStalled();
  const isRest = preferRestTransport();
  const fix = { lat, lng, accuracy: accuracy ?? null, ...(fixedAt !== undefined && { fixedAt }) };
  const entry: RallyPublishLogEntry = {
    at,
    ...fix,
    source,
    status: "pending",
    transport: isRest ? "rest" : "socket",
  };
  inFlight.add(entry);
  addToPublishLog(entry);

  const position = {
    ...fix,
    ...batteryOfLastTime(),
    updatedAt: SERVER_TIME,
    ...(rallyBoostUntil > at && { boostedUntil: rallyBoostUntil }),
  };
  const path = `rallies/${activeRally.id}/positions/${uid}`;
  const done = (reason?: string) => settle(entry, activeRally.id, reason);
  logTransport("publish", isRest);
  if (isRest) {
    const result = await restPut(path, position);
    done(result.ok ? undefined : result.reason);
  } else sendBySocket(path, position, done);
  return true;
}
