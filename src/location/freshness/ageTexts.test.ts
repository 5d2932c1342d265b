/*
 * Checks the texts for a position's age: rounding, the last-seen and updated sentences, and the
 * capital first letter. Sentences are compared as one string with brackets around emphasised
 * segments, so a case covers both wording and emphasis.
 */
import { expect, test } from "vitest";
import { i18n } from "@/i18n";
import {
  agoValue,
  capitalized,
  lastSeenSegments,
  lastSeenTexts,
  type Segment,
  updatedSegments,
} from "./ageTexts";

const NOON = new Date(2026, 5, 10, 12).getTime();
const MINUTE = 60_000;
/** Emphasised segments in brackets. */
const sentence = (segments: Segment[]) =>
  segments.map(({ text, emphasis }) => (emphasis ? `[${text}]` : text)).join("");

// Rounding goes step by step: 89,500 ms becomes 90 s, and 90 / 60 = 1.5 rounds up to 2m. Likewise
// 59.5 minutes round to 60, which is no longer below 60 and so gives 1h.
test.each([
  [-5, "0s"],
  [59_499, "59s"],
  [59_500, "1m"],
  [89_500, "2m"],
  [59.5 * MINUTE, "1h"],
  [50 * 60 * MINUTE, "50h"],
])("an age of %i ms is shown as %s", (ageMs, text) => {
  expect(agoValue(ageMs)).toBe(text);
});

// A missing age wins over a date: the last row has a date, but the sentence leaves it out.
test.each<[Parameters<typeof lastSeenSegments>[1], string]>([
  [["11:10", "50m", null], "last seen at [11:10] ([50m] ago)"],
  [["23:00", "13h", "9 Jun"], "last seen 9 Jun at [23:00] ([13h] ago)"],
  [["23:59", null, "9 Jun"], "last seen at [23:59] (just now)"],
])("the last-seen sentence for %o is: %s", (texts, text) => {
  expect(sentence(lastSeenSegments(i18n.t, texts))).toBe(text);
});

// Counted back from noon, 13 hours reach 23:00 of the day before, hence the date; 50 minutes stay
// within the day.
test.each([
  [50 * MINUTE, 0, "50m", null],
  [13 * 60 * MINUTE, 0, "13h", "Jun 9"],
  [MINUTE - 1, MINUTE, null, null],
  [MINUTE, MINUTE, "1m", null],
])("%i ms after a position (just now below %i ms): %s, %s", (ageMs, justNowMs, value, date) => {
  const [, ...texts] = lastSeenTexts(NOON - ageMs, NOON, justNowMs);
  expect(texts).toEqual([value, date]);
});

test.each([
  [9999, "updated just now"],
  [10_000, "updated [10s] ago"],
])("%i ms after a position: %s", (ageMs, text) => {
  expect(sentence(updatedSegments(i18n.t, ageMs))).toBe(text);
});

test("a sentence begins with a capital letter unless it begins with a time", () => {
  const segments = [
    { text: "istanbul", emphasis: false },
    { text: "x", emphasis: true },
  ];
  // Turkish capitalises i as İ, so this fails if the language is not passed on.
  expect(sentence(capitalized(segments, "tr"))).toBe("İstanbul[x]");
  expect(sentence(capitalized(segments.toReversed(), "tr"))).toBe("[x]istanbul");
});
