/*
 * Checks how `listItems` splits pins into sections, which headers and totals it adds and where
 * each row stands in its section. `shown` turns the resulting items into one short string, so a
 * case is just some options and the expected line. The cases share the same pins, groups and
 * trails, with ids that link them.
 */
import { expect, test } from "vitest";
import { i18n } from "@/i18n";
import { examplePin } from "@/store/examplePin";
import type { PinGroup, Trail } from "@/store/types";
import { type ListContent, listItems } from "./listItems";
import { trailMaps } from "./trailMaps";

/**
 * The id is the name in lower case, so a pin joins "Alpha" through the group id "alpha".
 */
const group = (name: string, collapsed = false): PinGroup => ({
  id: name.toLowerCase(),
  name,
  color: "red",
  createdAt: 0,
  collapsed,
});
/**
 * The expected strings show pin ids, so they count on `examplePin` using the name as the id.
 */
const pin = (name: string, groupId: string | null = null, favorite = false) =>
  examplePin({ name, groupId, favorite });

/** "Alpha(2)" is a header with its count, "+" marks a collapsed one, "[]" totals, a letter a pin. */
function shown(content: Partial<ListContent>): string {
  // The content of the case is spread last and so replaces these defaults.
  return listItems({ pins: [], groups: [], language: "en", t: i18n.t, ...content })
    .map((item) => {
      if (item.kind === "pin") return item.id;
      if (item.kind === "trailTotals") {
        const { distanceM, durationMs, steps } = item;
        return `[${Math.round(distanceM)} m, ${durationMs} ms, ${steps} steps]`;
      }
      return `${item.name}(${item.count})${item.collapsed ? "+" : ""}`;
    })
    .join(" ");
}

/**
 * Deliberately not in alphabetical order, which tells sorted groups from preserved ones. "Empty"
 * has no pins and must not get a header.
 */
const groups = [group("beta"), group("Alpha"), group("Empty")];
/**
 * "b" is in a group but a favourite, so it counts under Favorites only and leaves Alpha with 1.
 * The group of "e" doesn't exist, which puts the pin among the ungrouped ones.
 */
const pins = [
  pin("a", "beta"),
  pin("b", "alpha", true),
  pin("c"),
  pin("d", "alpha"),
  pin("e", "gone"),
];

/**
 * The two points are 0.01° of latitude apart, about 1112 m, so two trails add up to 2224 m and
 * four to 4448 m.
 */
const trail = (pinId: string, walkedMs: number, steps?: number): Trail => ({
  pinId,
  points: [0, 0.01].map((latitude) => ({ latitude, longitude: 8, t: 0, accuracy: null })),
  startedAt: 1,
  endedAt: 1 + walkedMs,
  intervalM: 3,
  steps,
});
/**
 * "b" has no trail, and Alpha and beta have one each, too few for totals. Of the ungrouped, "c"
 * took 0 ms and adds no duration, which leaves the 40 ms of "e". The flat list has 60 + 40 + 9 =
 * 109 ms and only the 7 steps of "a".
 */
const trails = trailMaps({
  a: trail("a", 60, 7),
  c: trail("c", 0),
  e: trail("e", 40),
  d: trail("d", 9),
});

test.each<[name: string, content: Partial<ListContent>, expected: string]>([
  ["nothing", {}, ""],
  ["no favourites, no groups", { pins: [pin("a"), pin("b")], groups }, "a b"],
  [
    "favourites, groups by name, the rest",
    { pins, groups },
    "Favorites(1) b Alpha(1) d beta(1) a Ungrouped(2) c e",
  ],
  ["favourites without groups", { pins }, "Favorites(1) b Ungrouped(4) a c d e"],
  ["favourites only", { pins: [pins[1]!], groups }, "Favorites(1) b"],
  [
    "folded sections keep their count",
    { pins, groups: [group("beta", true), group("Alpha")], favoritesCollapsed: true },
    "Favorites(1)+ Alpha(1) d beta(1)+ Ungrouped(2) c e",
  ],
  [
    "groups in the given order",
    { pins, groups, preserveGroupOrder: true },
    "Favorites(1) b beta(1) a Alpha(1) d Ungrouped(2) c e",
  ],
  ["one flat list", { pins, groups, flattenSections: true }, "a b c d e"],
  [
    "totals only where trails add up; one that was drawn took no time",
    { pins, groups, trailTotals: true, ...trails },
    "Favorites(1) b Alpha(1) d beta(1) a Ungrouped(2) [2224 m, 40 ms, null steps] c e",
  ],
  [
    "totals of a flat list",
    { pins, groups, trailTotals: true, ...trails, flattenSections: true },
    "[4448 m, 109 ms, 7 steps] a b c d e",
  ],
])("%s", (_, content, expected) => {
  expect(shown(content)).toBe(expected);
});

test("rows have their position within their section", () => {
  const rows = listItems({ pins, groups, language: "en", t: i18n.t }).filter(
    (item) => item.kind === "pin",
  );
  // "d" lies between "c" and "e" in the input, yet those two are neighbours here because positions
  // are worked out after the split. Rows alone in their section have no neighbours, even with
  // other sections around them.
  expect(
    rows.map(({ id, position, aboveId, belowId }) => [id, position, aboveId, belowId]),
  ).toEqual([
    ["b", "solo", null, null],
    ["d", "solo", null, null],
    ["a", "solo", null, null],
    ["c", "top", null, "e"],
    ["e", "bottom", "c", null],
  ]);
});
