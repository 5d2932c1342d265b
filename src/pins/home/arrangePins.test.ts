/*
 * Checks sorting, the fallback for a missing position and filtering on one shared list of four
 * pins. Joining the names into a string lets a single comparison cover both content and order.
 */
import { expect, test } from "vitest";
import { examplePin } from "@/store/examplePin";
import type { PinSortMode } from "@/store/types";
import { effectiveSortMode, filterPins, sortPins } from "./arrangePins";

const names = (pins: readonly { name: string }[]) => pins.map(({ name }) => name).join(" ");
const pins = [
  examplePin({ name: "Zoo", latitude: 47.2 }),
  examplePin({ name: "ärmel", latitude: 47.3 }),
  examplePin({ name: "Ast", latitude: 46.9 }),
  examplePin({ name: "Öl", latitude: 47 }),
];
/**
 * The latitudes of the pins are 0.2, 0.3, 0.1 and 0 degrees away from this, in list order, which
 * fits the expected "Öl Ast Zoo ärmel".
 */
const here = { latitude: 47, longitude: 8 };

test.each<[PinSortMode, string, string]>([
  ["recent", "en", "Zoo ärmel Ast Öl"],
  ["nearby", "en", "Öl Ast Zoo ärmel"],
  ["name", "de", "ärmel Ast Öl Zoo"],
  // Swedish puts its own letters after z.
  ["name", "sv", "Ast Zoo ärmel Öl"],
])("sorted by %s in %s", (mode, language, expected) => {
  expect(names(sortPins(pins, mode, here, language))).toBe(expected);
  // Sorting in place would reorder the shared list and so change the input of the later cases.
  expect(names(pins)).toBe("Zoo ärmel Ast Öl");
});

test('without a position, "nearby" shows the latest pins first', () => {
  expect(effectiveSortMode("nearby", null)).toBe("recent");
  expect(effectiveSortMode("nearby", here)).toBe("nearby");
  expect(effectiveSortMode("name", null)).toBe("name");
});

test("the filter finds parts of names, and ignores case, accents and surrounding spaces", () => {
  // The query becomes "o", which is in "zoo" and, once the accent is folded away, also in "Öl".
  expect(names(filterPins(pins, " O "))).toBe("Zoo Öl");
  expect(names(filterPins(pins, "ÖL"))).toBe("Öl");
  // Expects the same array, not just equal content: a blank query hands back its input.
  expect(filterPins(pins, "  ")).toBe(pins);
  expect(filterPins(pins, "x")).toEqual([]);
});
