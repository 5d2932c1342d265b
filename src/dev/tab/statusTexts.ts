/*
 * Formats ages and the state of the location service as short text. The status line uses the age
 * label for the last delivery and the start, and measures both against the caller's `now`.
 */
import type { LocationServiceStatus } from "@/location/background/service";

/** An age as "12s" or "3m05s". */
export function agoLabel(ms: number): string {
  // Rounding comes before the split into minutes, so 59,600 ms becomes 60 s and reads "1m00s", not
  // "60s". A timestamp later than `now` gives a negative age, which is raised to 0.
  const seconds = Math.max(0, Math.round(ms / 1000));
  if (seconds < 60) return `${seconds}s`;
  // Minutes do not roll over into hours: 10,800,000 ms reads "180m00s".
  return `${Math.floor(seconds / 60)}m${String(seconds % 60).padStart(2, "0")}s`;
}

/** State of the background location service in one line. */
export function serviceText(status: LocationServiceStatus | null, now: number): string {
  if (!status) return "Tap to read";
  const { running, consumers, applied, startedAt, lastDeliveryAt } = status;
  return [
    running ? "RUNNING" : "NOT RUNNING",
    consumers.join("+") || "no consumers",
    `${status.deliveryCount} delivery(s), ${status.fixCount} fix(es)`,
    lastDeliveryAt === 0 ? "never delivered" : `last ${agoLabel(now - lastDeliveryAt)} ago`,
    ...(startedAt === 0 ? [] : [`started ${agoLabel(now - startedAt)} ago`]),
    applied
      ? `acc ${applied.accuracy} dist ${applied.distanceInterval} time ${applied.timeInterval ?? "none"}`
      : "no applied request",
  ].join(" · ");
}
