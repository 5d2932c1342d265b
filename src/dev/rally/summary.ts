import type { RallyLogRow } from "@/rally/sharing/publishLogText";

/** So many intervals without an attempt mean that some have failed to come. */
const RALLY_LOG_GAP_FACTOR = 2.2;

/** Seconds between two attempts from which on something is wrong. */
export const flagOverS = (intervalMs: number) =>
  Math.round((intervalMs * RALLY_LOG_GAP_FACTOR) / 1000);

const inMinutes = (seconds: number) => `${Math.round(seconds / 60)}m`;
export const shortSpan = (seconds: number) => (seconds >= 60 ? inMinutes(seconds) : `${seconds}s`);

export function summaryOf(rows: readonly RallyLogRow[], overS: number): string {
  if (rows.length === 0) return "Empty — nothing has been published yet";
  const failed = rows.filter(({ entry }) => entry.status === "failed").length;
  const longestS = Math.max(...rows.map(({ gapS }) => gapS ?? 0));
  return [
    `${rows.length} ${rows.length === 1 ? "entry" : "entries"}`,
    ...(failed > 0 ? [`${failed} FAILED`] : []),
    `longest gap ${shortSpan(longestS)}`,
    `flagging anything over ${shortSpan(overS)}`,
  ].join(" · ");
}
