import { atClock, rlog } from "@/location/log";
import { storedLog } from "@/location/storedLog";

/** One attempt to publish the user's own position. */
export interface RallyPublishLogEntry {
  at: number;
  /** The time of the fix. */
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

/** A fix that was older than this when it was published had been waiting somewhere. */
const STALE_MS = 5000;

const toS = (ms: number) => Math.round(ms / 1000);

/** Seconds since the attempt before; null for the oldest. */
export const gapBeforeS = (
  { at }: RallyPublishLogEntry,
  older: RallyPublishLogEntry | undefined,
): number | null => (older ? toS(at - older.at) : null);

/** The age of a stale fix when it was published, else null. */
export function staleS({ at, fixedAt = at }: RallyPublishLogEntry): number | null {
  return at - fixedAt > STALE_MS ? toS(at - fixedAt) : null;
}

function describePublishOutcome({ status, transport, reason }: RallyPublishLogEntry): string {
  if (status !== "failed") return status === "pending" ? "  pending" : "";
  return `  FAILED${transport ? ` via ${transport}` : ""}${reason ? ` (${reason})` : ""}`;
}

function lineOf(
  entry: RallyPublishLogEntry,
  older: RallyPublishLogEntry | undefined,
  now: number,
): string {
  const [gapS, ageS] = [gapBeforeS(entry, older), staleS(entry)];
  const { at, source, lat, lng, accuracy } = entry;
  const gap = (gapS === null ? "  —" : `+${gapS}s`).padStart(8);
  const age = `${toS(now - at)}`.padStart(6);
  const place = `${lat.toFixed(6)},${lng.toFixed(6)}`;
  const stale = ageS === null ? "" : ` fixWas=${ageS}s stale`;
  const radius = accuracy === null ? "?" : Math.round(accuracy);
  return `${atClock(at)}  ${gap}  ${age}s ago  ${source.padEnd(9)} ${place}  acc=${radius}m${stale}${describePublishOutcome(entry)}`;
}

/** The whole log as text. */
export function buildRallyLogReport(entries: readonly RallyPublishLogEntry[]): string {
  if (entries.length === 0) return "rally publish log is empty";
  const now = Date.now();
  const count = `${entries.length} ${entries.length === 1 ? "entry" : "entries"}`;
  const lines = entries.map((entry, index) => lineOf(entry, entries[index + 1], now));
  return [`rally publish log — ${count}, newest first`, ...lines].join("\n");
}

export async function printRallyPublishLog(): Promise<void> {
  rlog(`[rally] ${buildRallyLogReport(await loadRallyPublishLog())}`);
}
