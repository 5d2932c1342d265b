import { atClock, rlog } from "@/location/log";
import { storedLog } from "@/location/storedLog";

/** An attempt to publish the user's own position. */
export interface RallyPublishLogEntry {
  at: number;
  /** Time of the fix. */
  fixedAt?: number;
  lat: number;
  lng: number;
  accuracy: number | null;
  source: "task" | "boost" | "wake" | "immediate" | "fallback";
  status: "pending" | "ok" | "failed";
  /** Earlier releases published through the socket too. */
  transport?: "rest" | "socket";
  reason?: string;
}

export const publishLog = storedLog<RallyPublishLogEntry>("pellmora.rally.publishLog");

/** Newest first. */
export const loadRallyPublishLog = publishLog.load;

export async function clearRallyPublishLog(): Promise<void> {
  rlog(`[rally] publish log cleared (${await publishLog.clear()} discarded)`);
}

/** From this age on, the log shows how old a fix was when it was published. */
const STALE_MS = 5000;

const toS = (ms: number) => Math.round(ms / 1000);

export interface RallyLogRow {
  entry: RallyPublishLogEntry;
  /** Seconds since the previous attempt; null for the oldest. */
  gapS: number | null;
  /** Age of a stale fix when it was published, in seconds; null for a recent one. */
  staleS: number | null;
}

export function toLogRow(
  entry: RallyPublishLogEntry,
  older: RallyPublishLogEntry | undefined,
): RallyLogRow {
  const { at, fixedAt = at } = entry;
  return {
    entry,
    gapS: older ? toS(at - older.at) : null,
    staleS: at - fixedAt > STALE_MS ? toS(at - fixedAt) : null,
  };
}

export function describePublishOutcome({
  status,
  transport,
  reason,
}: RallyPublishLogEntry): string {
  if (status !== "failed") return status === "pending" ? "  pending" : "";
  return `  FAILED${transport ? ` via ${transport}` : ""}${reason ? ` (${reason})` : ""}`;
}

function lineOf({ entry, gapS, staleS }: RallyLogRow, now: number): string {
  const { at, source, lat, lng, accuracy } = entry;
  const gap = (gapS === null ? "  —" : `+${gapS}s`).padStart(8);
  const age = `${toS(now - at)}`.padStart(6);
  const place = `${lat.toFixed(6)},${lng.toFixed(6)}`;
  const stale = staleS === null ? "" : ` fixWas=${staleS}s stale`;
  const radius = accuracy === null ? "?" : Math.round(accuracy);
  return `${atClock(at)}  ${gap}  ${age}s ago  ${source.padEnd(9)} ${place}  acc=${radius}m${stale}${describePublishOutcome(entry)}`;
}

/** The whole log as text. */
export function buildRallyLogReport(entries: readonly RallyPublishLogEntry[]): string {
  if (entries.length === 0) return "rally publish log is empty";
  const now = Date.now();
  const count = `${entries.length} ${entries.length === 1 ? "entry" : "entries"}`;
  const lines = entries.map((entry, index) => lineOf(toLogRow(entry, entries[index + 1]), now));
  return [`rally publish log — ${count}, newest first`, ...lines].join("\n");
}

export async function printRallyPublishLog(): Promise<void> {
  rlog(`[rally] ${buildRallyLogReport(await loadRallyPublishLog())}`);
}
