/*
 * Builds a status line from a snapshot and a `now` passed by the caller, so the text depends on
 * its arguments alone. Without a status it returns a prompt.
 */
import type { LocationServiceStatus } from "@/location/background/service";
import { agoLabel } from "./ageText";

/** What the background location service does, in one line. */
export function serviceText(status: LocationServiceStatus | null, now: number): string {
  if (!status) return "Tap to read";
  const { running, consumers, applied, startedAt, lastDeliveryAt } = status;
  // A timestamp of 0 means "not yet": the delivery part then says so, while the start part
  // vanishes, because spreading an empty array adds nothing to the join.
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
