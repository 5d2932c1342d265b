/*
 * Words the time since a backup, trying ever larger units.
 */
import type { Translate } from "@/i18n";

/** Age of the last backup in words; from a week on its date. */
export function formatLastBackup(time: number, now: number, t: Translate, locale: string): string {
  // A time ahead of the clock counts as 0 seconds. Each unit is rounded from the previous one: 23
  // h 40 min is 1420 minutes, then 24 hours, then 1 day, so "Yesterday".
  const seconds = Math.max(0, Math.round((now - time) / 1000));
  if (seconds < 60) return t("cloudBackup.backupJustNow");
  const minutes = Math.round(seconds / 60);
  if (minutes < 60) return t("relativeTime.minutesAgo", { count: minutes });
  const hours = Math.round(minutes / 60);
  if (hours < 24) return t("relativeTime.hoursAgo", { count: hours });
  const days = Math.round(hours / 24);
  if (days === 1) return t("relativeTime.yesterday");
  if (days < 7) return t("relativeTime.daysAgo", { count: days });
  return new Intl.DateTimeFormat(locale, {
    year: "numeric",
    month: "short",
    day: "numeric",
  }).format(time);
}
