import { expect, test } from "vitest";
import type { PinGroup } from "@/store/types";
import { examplePin } from "@/pins/examplePin";
import { type ListContent, listItems } from "./listItems";

const group = (name: string, collapsed = false): PinGroup => ({
  id: name.toLowerCase(),
  name,
  color: "red",
  createdAt: 0,
  collapsed,
});
const pin = (name: string, groupId: string | null = null, favorite = false) =>
  examplePin({ name, groupId, favorite });

/** "Alpha(2)" is a header with its count, "+" marks a collapsed one, a bare letter is a pin. */
function shown(content: Partial<ListContent>): string {
  return listItems({ pins: [], groups: [], language: "en", ...content })
    .map((item) =>
      item.kind === "pin"
        ? item.id
        : `${item.group?.name ?? item.groupId}(${item.count})${item.collapsed ? "+" : ""}`,
    )
    .join(" ");
}

const groups = [group("beta"), group("Alpha"), group("Empty")];
const pins = [
  pin("a", "beta"),
  pin("b", "alpha", true),
  pin("c"),
  pin("d", "alpha"),
  pin("e", "gone"),
];

test.each<[name: string, content: Partial<ListContent>, expected: string]>([
  ["nothing", {}, ""],
  ["no favourites, no groups", { pins: [pin("a"), pin("b")], groups }, "a b"],
  [
    "favourites, groups by name, the rest",
    { pins, groups },
    "favorites(1) b Alpha(1) d beta(1) a null(2) c e",
  ],
  ["favourites without groups", { pins }, "favorites(1) b null(4) a c d e"],
  ["favourites only", { pins: [pins[1]!], groups }, "favorites(1) b"],
  [
    "folded sections keep their count",
    { pins, groups: [group("beta", true), group("Alpha")], favoritesCollapsed: true },
    "favorites(1)+ Alpha(1) d beta(1)+ null(2) c e",
  ],
  ["one flat list", { pins, groups, flat: true }, "a b c d e"],
])("%s", (_, content, expected) => {
  expect(shown(content)).toBe(expected);
});

test("rows know their place among the rows of their own section", () => {
  const rows = listItems({ pins, groups, language: "en" }).filter((item) => item.kind === "pin");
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
