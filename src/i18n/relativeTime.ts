import { getHourCycle } from "@/platform/locale";
import type { Translate } from "./keys";

const MINUTE_MS = 60_000;
const HOUR_MS = 3_600_000;
const DAY_MS = 86_400_000;
/** From this many days on, ages are shown as a date. */
const DAY_WORDING_LIMIT = 7;
const SOON_MS = 300_000;

interface DateAndTime {
  date: string;
  time: string;
}

interface TimeRemaining {
  unit: "soon" | "minutes" | "hours" | "days";
  count: number;
}

function formatDate(ms: number, now: number, locale?: string, weekday?: "short"): string {
  const sameYear = new Date(ms).getFullYear() === new Date(now).getFullYear();
  return new Intl.DateTimeFormat(locale, {
    weekday,
    month: "short",
    day: "numeric",
    year: sameYear ? undefined : "numeric",
  }).format(ms);
}

/** A clock time such as "15:42". Without a locale, it follows the device's settings. */
export function formatClock(time: number | Date, locale?: string, weekday?: "short"): string {
  return new Intl.DateTimeFormat(locale, {
    weekday,
    hour: "numeric",
    minute: "2-digit",
    hourCycle: locale === undefined ? getHourCycle() : undefined,
  }).format(time);
}

/** Age in words, from the elapsed time. */
export function formatRelativeTime(
  ms: number,
  now: number,
  t: Translate,
  dateLocale?: string,
): string {
  const age = Math.max(0, now - ms);
  if (age < MINUTE_MS) return t("relativeTime.justNow");
  if (age < HOUR_MS) return t("relativeTime.minutesAgo", { count: Math.floor(age / MINUTE_MS) });
  if (age < DAY_MS) return t("relativeTime.hoursAgo", { count: Math.floor(age / HOUR_MS) });
  const days = Math.floor(age / DAY_MS);
  if (days === 1) return t("relativeTime.yesterday");
  if (days < DAY_WORDING_LIMIT) return t("relativeTime.daysAgo", { count: days });
  return formatDate(ms, now, dateLocale);
}

export function formatDateAndTime(
  ms: number,
  now: number,
  dateLocale?: string,
  timeLocale?: string,
): DateAndTime {
  return { date: formatDate(ms, now, dateLocale), time: formatClock(ms, timeLocale) };
}

/** Like `formatDateAndTime`, with the weekday in the date. */
export function formatEndsAtParts(
  ms: number,
  now: number,
  dateLocale?: string,
  timeLocale?: string,
): DateAndTime {
  return { date: formatDate(ms, now, dateLocale, "short"), time: formatClock(ms, timeLocale) };
}

export function timeRemaining(end: number, now: number): TimeRemaining {
  const left = end - now;
  if (left < SOON_MS) return { unit: "soon", count: 0 };
  if (left < HOUR_MS) return { unit: "minutes", count: Math.floor(left / MINUTE_MS) };
  if (left < DAY_MS) return { unit: "hours", count: Math.floor(left / HOUR_MS) };
  return { unit: "days", count: Math.floor(left / DAY_MS) };
}

export function formatTimeRemaining(end: number, now: number, t: Translate): string {
  const { unit, count } = timeRemaining(end, now);
  return unit === "soon" ? t("relativeTime.expiresSoon") : t(`relativeTime.${unit}Left`, { count });
}

/** Whole calendar days from now to the target, negative for past ones. */
export function calendarDaysUntil(ms: number, now: number): number {
  // Rounding corrects days of 23 or 25 hours.
  return Math.round(
    (new Date(ms).setHours(0, 0, 0, 0) - new Date(now).setHours(0, 0, 0, 0)) / DAY_MS,
  );
}

/** Remaining time in a short form, the same in every language; null after the end. */
export function endsInValue(end: number, now: number): string | null {
  if (end <= now) return null;
  const minutes = Math.round((end - now) / MINUTE_MS);
  if (minutes < 60) return `${minutes}m`;
  const hours = Math.round(minutes / 60);
  if (hours <= 24) return `${hours}h`;
  const rest = hours % 24;
  return `${Math.floor(hours / 24)}d${rest === 0 ? "" : ` ${rest}h`}`;
}
