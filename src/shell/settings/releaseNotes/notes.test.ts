import { expect, test } from "vitest";
import { i18n } from "@/i18n";
import { COMING_SOON, CURRENT_RELEASE, notesOf, PREVIOUS_RELEASES } from "./notes";

test("each icon stands beside a titled line of its release", () => {
  for (const { body, icons } of [CURRENT_RELEASE, COMING_SOON, ...PREVIOUS_RELEASES]) {
    if (!icons) continue;
    const notes = notesOf(i18n.t(body), icons);
    expect(notes.map(({ icon }) => icon)).toEqual(icons);
    expect(notes.every(({ title }) => title)).toBe(true);
  }
});

test("a line without a title, or without an icon, keeps all its words", () => {
  expect(notesOf("Map • Here\nPlain\nMore • There", ["heart", "map"])).toEqual([
    { icon: "heart", title: "Map", text: "Here" },
    { icon: "map", text: "Plain" },
    { icon: undefined, title: "More", text: "There" },
  ]);
  expect(notesOf("Old • line")).toEqual([{ icon: undefined, text: "Old • line" }]);
});
