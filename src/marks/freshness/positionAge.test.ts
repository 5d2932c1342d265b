/*
 * Checks the wording of position ages and the capital at the start of a line. `said` joins the
 * runs into one string, so an expectation shows both the words and which parts are values.
 */
import { expect, test } from "vitest";
import { i18n } from "@/i18n";
import { capitalized, lastSeen, type TextRun, updatedAgo } from "./positionAge";

/**
 * Built from local parts, so the clock times hold in whatever zone the tests run; month 5 is June.
 */
const NOON = new Date(2026, 5, 10, 12).getTime();
const MINUTE = 60_000;
const locales = { date: "en-GB", time: "en-GB" };
/** Values in brackets. */
const said = (runs: TextRun[]) =>
  runs.map(({ text, isValue }) => (isValue ? `[${text}]` : text)).join("");

test("times and ages stand out from the words about a position", () => {
  const seen = (ageMs: number, justNowMs?: number) =>
    said(lastSeen(NOON - ageMs, NOON, i18n.t, locales, justNowMs));
  expect(seen(50 * MINUTE)).toBe("last seen at [11:10] ([50m] ago)");
  // 13 hours before noon is the day before, so the date joins in.
  expect(seen(13 * 60 * MINUTE)).toBe("last seen 9 Jun at [23:00] ([13h] ago)");
  expect(seen(59_000, MINUTE)).toBe("last seen at [11:59] (just now)");
  // The limit itself no longer counts as just now.
  expect(seen(MINUTE, MINUTE)).toBe("last seen at [11:59] ([1m] ago)");
  expect(said(updatedAgo(NOON - 9999, NOON, i18n.t))).toBe("updated just now");
  expect(said(updatedAgo(NOON - 10_000, NOON, i18n.t))).toBe("updated [10s] ago");
});

test("a line of its own begins with a capital, and a time stays as it is", () => {
  const runs = [
    { text: "istanbul", isValue: false },
    { text: "x", isValue: true },
  ];
  // Turkish has a dotted capital for "i".
  expect(said(capitalized(runs, "tr"))).toBe("İstanbul[x]");
  expect(said(capitalized(runs.toReversed(), "tr"))).toBe("[x]istanbul");
});
