import type { Translate } from "@/i18n";
import { timeRemaining } from "@/i18n/relativeTime";
import { TRASH_RETENTION_MS } from "@/store/appStore";
import type { TrashedPin } from "@/store/types";

const HOUR_MS = 3_600_000;

/** Caption with a temporary pin's remaining time. */
export function temporaryCaption(expiresAt: number, now: number, t: Translate): string {
  const { unit, count } = timeRemaining(expiresAt, now);
  if (unit === "soon") return t("home.temporaryCaptionSoon");
  if (unit === "minutes") return t("home.temporaryCaptionMinutes", { count });
  // Always in hours: after a day, `count` would be a number of days.
  return t("home.temporaryCaptionHours", { count: Math.floor((expiresAt - now) / HOUR_MS) });
}

const TRASH_CAPTIONS = {
  days: "groups.trashCaptionDays",
  hours: "groups.trashCaptionHours",
  minutes: "groups.trashCaptionMinutes",
  soon: "groups.trashCaptionSoon",
} as const;

/** Caption with a trashed pin's remaining time; null if the time of its deletion is unknown. */
export function trashCaption(pin: TrashedPin, now: number, t: Translate): string | null {
  if (pin.deletedAt == null) return null;
  const { unit, count } = timeRemaining(pin.deletedAt + TRASH_RETENTION_MS, now);
  return t(TRASH_CAPTIONS[unit], { count });
}
