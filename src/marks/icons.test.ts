/*
 * Checks the icon table against what has to match it: the picker's groups, the English labels and
 * the image files.
 */
import { existsSync } from "node:fs";
import { expect, test } from "vitest";
import en from "@/i18n/tables/en.json";
import { getIconDef, getVisibleIcons, ICON_GROUPS, ICONS } from "./icons";

test("the picker's groups contain the icons that aren't hidden", () => {
  // A visible icon added to a group changes its number here; "none" is no group, hence the last 0.
  expect(
    [...ICON_GROUPS.map(({ id }) => id), "none"].map((id) => getVisibleIcons(id).length),
  ).toEqual([12, 20, 17, 12, 13, 0]);
});

test("an unknown category is a plain pin, also the name of an object property", () => {
  // "pin" is a known id, but it draws the same glyph.
  for (const id of ["box", "", null, undefined, "constructor", "pin"]) {
    expect(getIconDef(id).faName).toBe("map-pin");
  }
});

test("every icon has its name in the English table", () => {
  for (const [id, { label }] of Object.entries(ICONS)) {
    expect(en.icons.labels[id as keyof typeof en.icons.labels], id).toBe(label);
  }
});

test("every icon has its image for the map", () => {
  for (const { faName } of Object.values(ICONS)) {
    // Named after the glyph, not the id.
    const image = new URL(`../../assets/map-icons/pins/${faName}.png`, import.meta.url);
    expect(existsSync(image), faName).toBe(true);
  }
});
