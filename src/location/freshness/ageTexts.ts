import { getNumberLocale, getTimeLocale, i18n, type Translate, useT } from "@/i18n";
import { formatDateAndTime } from "@/i18n/relativeTime";

/** A short text in the current language, such as "5m". */
export function agoValue(ageMs: number): string {
  const seconds = Math.max(0, Math.round(ageMs / 1000));
  const minutes = Math.round(seconds / 60);
  const text =
    seconds < 60
      ? i18n.t("rally.ageSeconds", { count: seconds })
      : minutes < 60
        ? i18n.t("rally.ageMinutes", { count: minutes })
        : i18n.t("rally.ageHours", { count: Math.round(minutes / 60) });
  // No line break between number and unit.
  return text.replaceAll(" ", "\u00A0");
}

export function isSameDay(a: number, b: number): boolean {
  return new Date(a).toDateString() === new Date(b).toDateString();
}

/** Placeholders for the values, so that the translated sentence can be split around them. */
const TIME = "\uE000";
const AGE = "\uE001";

type Parts = readonly [before: string, after: string];

function partsAround(sentence: string): Parts {
  const [before = "", after = ""] = sentence.split(AGE);
  return [before, after];
}

/** The words before and after the age in "updated 5m ago". */
export function useAgoParts(): Parts {
  return partsAround(useT()("rally.updatedAgo", { value: AGE }));
}

/** The words before and after the age in "last seen 50m ago". */
export function useLastKnownParts(): Parts {
  return partsAround(useT()("rally.lastKnownAgo", { value: AGE }));
}

/** Part of a sentence about a position; times and ages are emphasised. */
export interface Segment {
  text: string;
  emphasis: boolean;
}

/** Younger positions are "updated just now". */
export const JUST_NOW_MS = 10_000;

/** The sentence "updated 5m ago" for the age of a position. */
export function updatedSegments(t: Translate, ageMs: number): Segment[] {
  if (ageMs < JUST_NOW_MS) return [{ text: t("rally.updatedJustNow"), emphasis: false }];
  const [before, after] = partsAround(t("rally.updatedAgo", { value: AGE }));
  return [
    { text: before, emphasis: false },
    { text: agoValue(ageMs), emphasis: true },
    { text: after, emphasis: false },
  ];
}

/** The clock time of a position, its age and its date. */
type SeenTexts = [time: string, value: string | null, date: string | null];

export function lastSeenSegments(t: Translate, [time, value, date]: SeenTexts): Segment[] {
  const values = { time: TIME, value: AGE };
  let sentence = t("rally.lastSeenAt", values);
  if (date !== null) sentence = t("rally.lastSeenOn", { ...values, date });
  if (value === null) sentence = t("rally.lastSeenJustNow", { time: TIME });
  return sentence
    .split(/([\uE000\uE001])/)
    .filter((text) => text !== "")
    .map((text) => {
      if (text === TIME) return { text: time, emphasis: true };
      return text === AGE ? { text: value ?? "", emphasis: true } : { text, emphasis: false };
    });
}

/**
 * Returns a function that builds the sentence "last seen at 11:10 (50m ago)". Without an age it reads
 * "just now".
 */
export function useLastSeenSegments(): (...texts: SeenTexts) => Segment[] {
  const t = useT();
  return (...texts) => lastSeenSegments(t, texts);
}

/** The texts for `useLastSeenSegments`: no age below `justNowMs`, and no date for a position of today. */
export function lastSeenTexts(at: number, now: number, justNowMs = 0): SeenTexts {
  const { date, time } = formatDateAndTime(at, now, getNumberLocale(), getTimeLocale());
  const ageMs = now - at;
  return [time, ageMs < justNowMs ? null : agoValue(ageMs), isSameDay(at, now) ? null : date];
}

/** The segments with a capital first letter, unless they begin with a time or an age. */
export function capitalized([first, ...rest]: Segment[], language: string): Segment[] {
  if (!first) return [];
  const [letter = "", ...others] = first.text;
  return first.emphasis
    ? [first, ...rest]
    : [{ ...first, text: letter.toLocaleUpperCase(language) + others.join("") }, ...rest];
}
