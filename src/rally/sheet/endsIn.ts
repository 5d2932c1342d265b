import type { Translate } from "@/i18n";
import { calendarDaysUntil, endsInValue, formatEndsAtParts } from "@/i18n/relativeTime";

const SOON_MS = 7_200_000;
/** Placeholder for the time left, so that the translated sentence can be split around it. */
const MARKER = "\u0000";

interface EndsIn {
  before: string;
  /** The time left. */
  value: string;
  after: string;
  isSoon: boolean;
}

interface Locales {
  date: string;
  time: string | undefined;
}

/** The sentence "Ends in 2h"; with `withTime` it has day and time too. Null after the end. */
export function endsIn(
  expiresAt: number,
  now: number,
  t: Translate,
  withTime: Locales | null,
): EndsIn | null {
  const value = endsInValue(expiresAt, now);
  if (value === null) return null;
  let sentence = t("rally.endsIn", { time: MARKER });
  if (withTime) {
    const days = calendarDaysUntil(expiresAt, now);
    const { date, time: clock } = formatEndsAtParts(expiresAt, now, withTime.date, withTime.time);
    const key = days <= 0 ? "endsAtToday" : days === 1 ? "endsTomorrowAt" : "endsAtDate";
    sentence = t(`rally.${key}`, { time: MARKER, date, clock });
  }
  const [before = "", after = ""] = sentence.split(MARKER);
  return { before, value, after, isSoon: expiresAt - now <= SOON_MS };
}
