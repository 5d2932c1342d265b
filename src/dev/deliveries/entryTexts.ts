/*
 * Builds the short texts of the delivery log; empty parts are dropped before joining, so missing
 * values leave no stray gaps.
 */
import type { DeliveryLogEntry } from "@/location/background/deliveryLog";

export const entriesText = (count: number) => `${count} entr${count === 1 ? "y" : "ies"}`;

/** Time since the previous entry. */
export function gapText(gapS: number | null): string {
  if (gapS === null) return "—";
  // Minutes are rounded: 59 gives "+59s" and 90 gives "+2m".
  return gapS >= 60 ? `+${Math.round(gapS / 60)}m` : `+${gapS}s`;
}

function contentText({ kind, deliveries, fixes, fixAgeMs, detail }: DeliveryLogEntry): string {
  if (kind !== "delivery") return detail ?? "";
  const age = fixAgeMs === undefined ? "" : ` age=${Math.round(fixAgeMs / 1000)}s`;
  return `d=${deliveries} fix=${fixes}${age}`;
}

/** No-break spaces keep the phone's state on one line. */
const GAP = "\u00a0\u00a0";

export function entryText(entry: DeliveryLogEntry): string {
  const { fg, net, level, charging, battery } = entry;
  // The battery state appears just when it isn't "ok", and the level is left out when undefined.
  const phone = [
    fg ? "fg" : "bg",
    net,
    level === undefined ? "" : `${level}%${charging ? "⚡" : ""}`,
    battery === "ok" ? "" : battery,
  ];
  return [contentText(entry), phone.filter(Boolean).join(GAP)].filter(Boolean).join("  ");
}
