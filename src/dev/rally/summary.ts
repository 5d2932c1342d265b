/*
 * Derives the limit for late publishes and words the summary above the rally log. Gaps are
 * computed by toLogRow, as for the rows.
 */
import { entriesText } from "@/dev/deliveries/entryTexts";
import type { RallyPublishLogEntry } from "@/rally/sharing/publishLog";
import { toLogRow } from "@/rally/sharing/publishLog";

/** Gaps longer than this many intervals are marked. */
const RALLY_LOG_GAP_FACTOR = 2.2;

/** Gaps longer than this many seconds are marked. */
export const maxGapSeconds = (intervalMs: number) =>
  Math.round((intervalMs * RALLY_LOG_GAP_FACTOR) / 1000);

const inMinutes = (seconds: number) => `${Math.round(seconds / 60)}m`;
/**
 * An interval of 30,000 ms has a limit of 66 seconds, which is shown as "1m".
 */
export const shortSpan = (seconds: number) => (seconds >= 60 ? inMinutes(seconds) : `${seconds}s`);

export function summaryOf(entries: readonly RallyPublishLogEntry[], maxGapS: number): string {
  // Returning here also keeps Math.max below from running on nothing, which would give -Infinity.
  if (entries.length === 0) return "Empty — nothing has been published yet";
  const failed = entries.filter(({ status }) => status === "failed").length;
  // An entry without a gap counts as 0, so a single entry can't distort the maximum.
  const longestS = Math.max(
    ...entries.map((entry, index) => toLogRow(entry, entries[index + 1]).gapS ?? 0),
  );
  return [
    entriesText(entries.length),
    ...(failed > 0 ? [`${failed} FAILED`] : []),
    `longest gap ${shortSpan(longestS)}`,
    `flagging anything over ${shortSpan(maxGapS)}`,
  ].join(" · ");
}
