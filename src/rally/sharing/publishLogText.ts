import { atClock, rlog } from "@/location/log";
import { loadRallyPublishLog, type RallyPublishLogEntry } from "./publishLog";

/** A position this much older than its sending had been waiting somewhere. */
const STALE_MS = 5000;

const toS = (ms: number) => Math.round(ms / 1000);

/** Seconds since the attempt before; null for the oldest. */
export const gapBeforeS = (
  { at }: RallyPublishLogEntry,
  older: RallyPublishLogEntry | undefined,
): number | null => (older ? toS(at - older.at) : null);

/** How old the position was when it was sent, where that is worth a word. */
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

/** The whole log, to be sent to somebody. */
export function publishLogText(entries: readonly RallyPublishLogEntry[]): string {
  if (entries.length === 0) return "rally publish log is empty";
  const now = Date.now();
  const count = `${entries.length} ${entries.length === 1 ? "entry" : "entries"}`;
  const lines = entries.map((entry, index) => lineOf(entry, entries[index + 1], now));
  return [`rally publish log — ${count}, newest first`, ...lines].join("\n");
}

export async function printRallyPublishLog(): Promise<void> {
  rlog(`[rally] ${publishLogText(await loadRallyPublishLog())}`);
}
