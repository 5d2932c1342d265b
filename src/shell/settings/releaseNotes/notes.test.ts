/*
 * Checks the translated release bodies against their icon lists, and the splitting of lines on
 * fixed samples.
 */
import { expect, test } from "vitest";
import { i18n } from "@/i18n";
import { COMING_SOON, CURRENT_RELEASE, notesOf, PREVIOUS_RELEASES } from "./notes";

test("each icon has a line with a title", () => {
  for (const { body, icons } of [CURRENT_RELEASE, COMING_SOON, ...PREVIOUS_RELEASES]) {
    if (!icons) continue;
    const notes = notesOf(i18n.t(body), icons);
    // Fails for a missing line as well as for an extra one, whose icon would be undefined.
    expect(notes.map(({ icon }) => icon)).toEqual(icons);
    expect(notes.every(({ title }) => title)).toBe(true);
  }
});

test("lines without a title or an icon keep their full text", () => {
  expect(notesOf("Map • Here\nPlain\nMore • There", ["heart", "map"])).toEqual([
    { icon: "heart", title: "Map", text: "Here" },
    { icon: "map", text: "Plain" },
    { icon: undefined, title: "More", text: "There" },
  ]);
  // Without an icon list the separator stays in the text.
  expect(notesOf("Old • line")).toEqual([{ icon: undefined, text: "Old • line" }]);
});
