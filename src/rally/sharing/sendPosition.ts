import { currentRestPhase, isRefused, restPut } from "@/account/rest";
import { rlog, rwarn } from "@/location/log";
import { msSince } from "@/lib/msSince";
import { useAppStore } from "@/store/appStore";
import { markRallySharingHealthy } from "./outage";
import { addToPublishLog, keepPublishLog, type RallyPublishLogEntry } from "./publishLog";
import { checkMembership } from "./rallyEnd";

/*
 * Positions go by plain requests, one at a time. The database's client would keep those that it can't
 * send, and bring them when it can: after the user has left, or over a newer one.
 */

/** Longer than a request and the token for it may take. */
const STALLED_MS = 65_000;

interface Attempt {
  rallyId: string;
  uid: string;
  entry: RallyPublishLogEntry;
  position: object;
}

let sending: Attempt | null = null;
/** Only the newest waits for its turn. */
let next: Attempt | null = null;
/** The last one that the others have. */
let landed: Attempt | null = null;
let running: Promise<void> = Promise.resolve();
let hasFailed = false;

/** Whether the others lack the latest position. */
export const hasLastFailed = () => hasFailed;

const activeRallyId = () => useAppStore.getState().activeRally?.id;
const takenAt = ({ entry }: Attempt) => entry.fixedAt ?? entry.at;

/** When the newest position was taken that the others have, or soon will; 0 when they have none. */
export function getNewestPublishedFixAt(): number {
  const rallyId = activeRallyId();
  const times = [landed, sending, next].flatMap((attempt) =>
    attempt?.rallyId === rallyId ? [takenAt(attempt!)] : [],
  );
  // A clock that has been set back would otherwise hold back everything for as long.
  return Math.max(0, ...times.filter((at) => at <= Date.now()));
}

function settle(attempt: Attempt, reason?: string): void {
  const { entry, rallyId } = attempt;
  // Who was given up before comes too late.
  if (entry.status !== "pending") return;
  entry.status = reason === undefined ? "ok" : "failed";
  hasFailed = reason !== undefined;
  if (reason === undefined) {
    landed = attempt;
    void markRallySharingHealthy(rallyId);
    rlog("[rally] published", entry.lat, entry.lng);
  } else {
    entry.reason = reason;
    rwarn(`[rally] publish FAILED — ${reason} — group will not see this fix`);
  }
  keepPublishLog();
  // The database takes positions from members only, and only until the rally's end.
  if (isRefused(reason)) void checkMembership(rallyId);
}

async function send({ rallyId, uid, position }: Attempt): Promise<string | undefined> {
  if (activeRallyId() !== rallyId) return "left";
  const result = await restPut(`rallies/${rallyId}/positions/${uid}`, position);
  return result.ok ? undefined : result.reason;
}

async function sendAll(): Promise<void> {
  while (next) {
    const attempt = next;
    [sending, next] = [attempt, null];
    settle(attempt, await send(attempt));
    // Given up meanwhile: the next one has set out without it.
    if (sending !== attempt) return;
    sending = null;
  }
}

/** A phone may put a request to sleep with its time limit: that must not hold up all others. */
function giveUpStalled(): void {
  if (!sending || msSince(sending.entry.at) < STALLED_MS) return;
  const phase = currentRestPhase();
  settle(sending, phase ? `stalled-${phase}` : "stalled");
  sending = null;
}

/** Completes when nothing is being sent any more. */
export async function sendPosition(attempt: Attempt): Promise<void> {
  addToPublishLog(attempt.entry);
  giveUpStalled();
  if (next) settle(next, "superseded");
  next = attempt;
  if (!sending) running = sendAll();
  await running;
}
