import type { Translate } from "@/i18n";
import { formatDateAndTime } from "@/i18n/relativeTime";
import { ageParts } from "./freshness";

/** An age in short. */
export function agoText(ageMs: number, t: Translate): string {
  const { unit, count } = ageParts(ageMs);
  return t(`rally.age${unit}`, { count });
}

/** One run of a sentence; times and ages are drawn stronger than the words around them. */
export interface TextRun {
  text: string;
  isValue: boolean;
}

interface Locales {
  date: string | undefined;
  time: string | undefined;
}

const JUST_NOW_MS = 10_000;
/** Stand for the values while a sentence is cut around them: word order follows the language. */
const TIME = "\uE000";
const AGE = "\uE001";

function runs(sentence: string, time: string, age: string): TextRun[] {
  return sentence
    .split(/([\uE000\uE001])/)
    .filter((text) => text !== "")
    .map((text) => {
      if (text === TIME) return { text: time, isValue: true };
      // A figure and its unit stay on one line.
      return text === AGE
        ? { text: age.replaceAll(" ", "\u00A0"), isValue: true }
        : { text, isValue: false };
    });
}

export function isSameDay(a: number, b: number): boolean {
  return new Date(a).toDateString() === new Date(b).toDateString();
}

/** How old a position is that somebody still shares. */
export function updatedAgo(at: number, now: number, t: Translate): TextRun[] {
  if (now - at < JUST_NOW_MS) return [{ text: t("rally.updatedJustNow"), isValue: false }];
  return runs(t("rally.updatedAgo", { value: AGE }), "", agoText(now - at, t));
}

/** When somebody was last heard of; an age below `justNowMs` is not told. */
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

/** For a line of its own. A time at its beginning stays as it is. */
export function capitalized([first, ...rest]: TextRun[], language: string): TextRun[] {
  if (!first) return [];
  const [letter = "", ...others] = first.text;
  return first.isValue
    ? [first, ...rest]
    : [{ ...first, text: letter.toLocaleUpperCase(language) + others.join("") }, ...rest];
}
