/*
 * Turns the delivery log into text for developers: a heading, the battery drain and a line for
 * each entry. Entries come in newest first, and each is compared with its neighbour in the list to
 * show gaps and changes of process. The drain is worked out separately, in order of time. Printing
 * loads the log, which also writes the deliveries counted so far, and sends the text to the app's
 * log.
 */
import { atClock, rlog } from "@/location/log";
import { type DeliveryLogEntry, loadDeliveryLog } from "./deliveryLog";

const HOUR_MS = 3_600_000;
/** Shorter runs give no meaningful drain rate. */
const SHORTEST_RUN_MS = 0.25 * HOUR_MS;

/** An entry compared with the previous one, which follows it in a newest-first list. */
interface EntryComparison {
  /** Seconds since the previous entry; null for the oldest one. */
  gapS: number | null;
  /** The first entry of its process. */
  isNewProcess: boolean;
}

export function compareWithOlder(
  entry: DeliveryLogEntry,
  older: DeliveryLogEntry | undefined,
): EntryComparison {
  // Only neighbours are compared, so a process whose entries return after those of another is
  // marked again, while `countProcesses` counts it once. The oldest entry has no neighbour and is
  // never marked.
  return {
    gapS: older ? Math.round((entry.at - older.at) / 1000) : null,
    isNewProcess: older !== undefined && older.epoch !== entry.epoch,
  };
}

export function countProcesses(entries: readonly DeliveryLogEntry[]): number {
  return new Set(entries.map(({ epoch }) => epoch)).size;
}

export const processesText = (count: number) => `${count} process${count === 1 ? "" : "es"}`;

function countsText({ deliveries, fixes, fixAgeMs, detail }: DeliveryLogEntry): string {
  const age = fixAgeMs === undefined ? "" : ` age=${Math.round(fixAgeMs / 1000)}s`;
  return `d=${deliveries} fix=${fixes}${age}${detail ? ` — ${detail}` : ""}`;
}

/**
 * Five characters wide with a level of up to three digits, so that the columns line up: 9 on the
 * charger becomes "  9%+", 80 without it " 80% ".
 */
function levelText({ level, charging }: DeliveryLogEntry): string {
  return level === undefined ? "" : `${String(level).padStart(3)}%${charging ? "+" : " "}`;
}

/** One line for each entry, the newest first. */
export function formatDeliveryLog(entries: readonly DeliveryLogEntry[]): string[] {
  return entries.map((entry, index) => {
    // For the last entry the index lies past the end; the undefined neighbour makes its gap a
    // dash.
    const { gapS, isNewProcess } = compareWithOlder(entry, entries[index + 1]);
    const isCount = entry.kind === "delivery" || entry.kind === "backlog";
    return [
      `  ${atClock(entry.at)}${(gapS === null ? "—" : `+${gapS}s`).padStart(9)}`,
      ` ${entry.epoch}${isNewProcess ? "*" : " "}`,
      entry.kind.padEnd(9),
      (entry.fg ? "fg" : "bg").padEnd(3),
      levelText(entry).padEnd(5),
      (entry.net ?? "?").padEnd(6),
      entry.battery.padEnd(10),
      isCount ? countsText(entry) : (entry.detail ?? ""),
    ].join(" ");
  });
}

/** Battery drain over the longest time that one process ran without a charger. */
export function summarizeBatteryDrain(entries: readonly DeliveryLogEntry[]) {
  // Sorts a copy, so the caller's list keeps its order.
  const ordered = [...entries].sort((a, b) => a.at - b.at);
  let run = { dropPct: 0, ms: 0 };
  let best = { dropPct: 0, ms: 0 };
  for (const [index, entry] of ordered.entries()) {
    const before = ordered[index - 1];
    // A missing level, or no earlier entry, makes this NaN. NaN >= 0 is false, so such a step is
    // not clean and ends the run.
    const dropPct = (before?.level ?? Number.NaN) - (entry.level ?? Number.NaN);
    const ms = entry.at - (before?.at ?? 0);
    // An unchanged level is fine, but a rise ends the run even if no entry says that the phone was
    // charging. So does a gap of more than an hour.
    const isClean =
      dropPct >= 0 &&
      !before?.charging &&
      !entry.charging &&
      before?.epoch === entry.epoch &&
      ms <= HOUR_MS;
    // After a reset, the next step is still measured from this entry. The levels 90, 80, 81, 80
    // give a run with a drop of 10 and then one with a drop of 1.
    run = isClean ? { dropPct: run.dropPct + dropPct, ms: run.ms + ms } : { dropPct: 0, ms: 0 };
    // Of two runs of equal length, the earlier one stays.
    if (run.ms > best.ms) best = run;
  }
  // Less than 15 minutes. This also covers an empty log, so the division below never has zero
  // hours.
  if (best.ms < SHORTEST_RUN_MS) return null;
  const hours = best.ms / HOUR_MS;
  return { dropPct: best.dropPct, hours, ratePerHour: best.dropPct / hours };
}

export function formatBatteryDrain(entries: readonly DeliveryLogEntry[]): string {
  const drain = summarizeBatteryDrain(entries);
  if (!drain) return "battery: no off-charger stretch long enough to measure";
  const { dropPct, hours, ratePerHour } = drain;
  return `battery: ${dropPct}% over ${hours.toFixed(1)}h off charger = ${ratePerHour.toFixed(1)}%/h (longest clean run)`;
}

/** The whole log as text, to copy or print. */
export function deliveryReport(entries: readonly DeliveryLogEntry[]): string {
  if (entries.length === 0) return "location delivery log is empty";
  const processes = processesText(countProcesses(entries));
  return [
    `location delivery log — ${entries.length} entries across ${processes}, newest first (* = new process)`,
    `  ${formatBatteryDrain(entries)}`,
    ...formatDeliveryLog(entries),
  ].join("\n");
}

export async function printDeliveryLog(): Promise<void> {
  const report = deliveryReport(await loadDeliveryLog());
  // Without the m flag, the pattern matches only at the start of the report, so the word isn't
  // repeated after the tag.
  rlog(`[location] ${report.replace(/^location /, "")}`);
}
