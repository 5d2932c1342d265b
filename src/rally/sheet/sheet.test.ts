/*
 * Checks what the join field keeps of a typed or pasted text, when that text enables joining, and
 * how the sentence about the end reads for today, tomorrow and a later date.
 */
import { expect, test } from "vitest";
import { i18n } from "@/i18n";
import { canJoin, codeFieldText } from "./codeField";
import { endsIn } from "./endsIn";

test.each([
  ["abcd 2345", "", "ABCD2345"],
  ["Join my Rally on Pellmora · code ABCD2345", "", "ABCD2345"],
  ["QRST2345Join my Rally on Pellmora · code ABCD2345", "QRST2345", "ABCD2345"],
  ["ABCD23456", "ABCD2345", "ABCD2345"],
  ["ABXCD2345", "ABCD2345", "ABCD2345"],
  ["Meet me at the hut", "", "MEETMEATTHEHUT"],
  ["dev-rally", "", "DEV-RALLY"],
])("%j in a field with %j leaves %j", (text, before, after) => {
  expect(codeFieldText(text, before)).toBe(after);
  expect(canJoin(after)).toBe(true);
  // Seven characters are too few for a code, so each of these texts stops enabling the button once
  // it is cut.
  expect(canJoin(after.slice(0, 7))).toBe(false);
});

test("the sentence about the end has the time left, which is marked as soon from two hours on", () => {
  const noon = new Date(2026, 5, 10, 12).getTime();
  const hour = 3_600_000;
  const textOf = (hours: number) => {
    const ends = endsIn(noon + hours * hour, noon, i18n.t, { date: "en-GB", time: "en-GB" });
    return ends && [ends.before + ends.value + ends.after, ends.isSoon];
  };
  expect(textOf(2)).toEqual(["Ends 14:00 (2h)", true]);
  // An end 36 seconds past two hours still reads as 2h, but lies outside the limit for soon.
  expect(textOf(2.01)).toEqual(["Ends 14:00 (2h)", false]);
  expect(textOf(20)).toEqual(["Ends tomorrow at 8:00 (20h)", false]);
  expect(textOf(49)).toEqual(["Ends Fri 12 Jun 13:00 (2d 1h)", false]);
  expect(textOf(0)).toBeNull();
});
