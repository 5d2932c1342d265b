import type { Translate } from "@/i18n";
import { formatDateAndTime } from "@/i18n/relativeTime";
import { ageParts } from "./freshness";

/** A short text such as "5m". */
export function agoText(ageMs: number, t: Translate): string {
  const { unit, count } = ageParts(ageMs);
  return t(`rally.age${unit}`, { count });
}

/** Part of a sentence; values (times and ages) are emphasised. */
export interface TextRun {
  text: string;
  isValue: boolean;
}

interface Locales {
  date: string | undefined;
  time: string | undefined;
}

const JUST_NOW_MS = 10_000;
/** Placeholders for the values, so that the translated sentence can be split around them. */
const TIME = "\uE000";
const AGE = "\uE001";

function runs(sentence: string, time: string, age: string): TextRun[] {
  return sentence
    .split(/([\uE000\uE001])/)
    .filter((text) => text !== "")
    .map((text) => {
      if (text === TIME) return { text: time, isValue: true };
      // No line break between number and unit.
      return text === AGE
        ? { text: age.replaceAll(" ", "\u00A0"), isValue: true }
        : { text, isValue: false };
    });
}

export function isSameDay(a: number, b: number): boolean {
  return new Date(a).toDateString() === new Date(b).toDateString();
}

/** "Updated 5m ago", for a live position. */
export function updatedAgo(at: number, now: number, t: Translate): TextRun[] {
  if (now - at < JUST_NOW_MS) return [{ text: t("rally.updatedJustNow"), isValue: false }];
  return runs(t("rally.updatedAgo", { value: AGE }), "", agoText(now - at, t));
}

/** "Last seen at 11:10 (50m ago)"; ages below `justNowMs` read "just now". */
export function lastSeen(
  at: number,
  now: number,
  t: Translate,
  locales: Locales,
  justNowMs = 0,
): TextRun[] {
  const { date, time } = formatDateAndTime(at, now, locales.date, locales.time);
  if (now - at < justNowMs) return runs(t("rally.lastSeenJustNow", { time: TIME }), time, "");
  const sentence = isSameDay(at, now)
    ? t("rally.lastSeenAt", { time: TIME, value: AGE })
    : t("rally.lastSeenOn", { time: TIME, value: AGE, date });
  return runs(sentence, time, agoText(now - at, t));
}

/** The runs with a capital first letter, unless they begin with a value. */
export function capitalized([first, ...rest]: TextRun[], language: string): TextRun[] {
  if (!first) return [];
  const [letter = "", ...others] = first.text;
  return first.isValue
    ? [first, ...rest]
    : [{ ...first, text: letter.toLocaleUpperCase(language) + others.join("") }, ...rest];
}
