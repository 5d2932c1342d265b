/*
 * Turns a GPS log's metadata into a title and a one-line summary, with units chosen by size.
 */
import type { GpsLogInfo } from "@/location/gpsLog/logs";

function durationText(ms: number): string {
  // Rounding comes before the split, so 59,600 ms becomes 60 s and reads "1m 0s", not "60s".
  const seconds = Math.round(ms / 1000);
  const hours = Math.floor(seconds / 3600);
  const minutes = Math.floor((seconds % 3600) / 60);
  if (hours > 0) return `${hours}h ${minutes}m`;
  return minutes > 0 ? `${minutes}m ${seconds % 60}s` : `${seconds}s`;
}

function sizeText(bytes: number): string {
  // The unit is chosen before rounding: 999,999 bytes still gives "1000 KB". Tiny files show 1 KB.
  return bytes >= 1_000_000
    ? `${(bytes / 1_000_000).toFixed(1)} MB`
    : `${Math.max(1, Math.round(bytes / 1000))} KB`;
}

export function logTitle({ startedAt, name }: GpsLogInfo): string {
  return startedAt === null ? name : new Date(startedAt).toLocaleString();
}

export function logSummary({ durationMs, fixCount, sizeBytes }: GpsLogInfo): string {
  return `${durationText(durationMs)} · ${fixCount} fixes · ${sizeText(sizeBytes)}`;
}
