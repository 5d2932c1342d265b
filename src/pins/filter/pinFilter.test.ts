/*
 * Checks the pin filter's rules on small sets of pins: which key a pin falls under, where the
 * range ends, and how the rows are sorted and counted.
 */
import { expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import { examplePin } from "@/store/examplePin";
import { filterRows } from "./filterRows";
import { isWithinRange, pinsOfShownGroups, UNGROUPED_COMPASS_KEY } from "./pinFilter";

test("pins of a deleted group are filtered as ungrouped ones", () => {
  // Pins 0, 1 and 2 get the groups walks, gone and null, but only walks exists.
  const pins = ["walks", "gone", null].map((groupId, i) => examplePin({ id: `${i}`, groupId }));
  const shown = (hidden: string[]) =>
    pinsOfShownGroups(pins, [{ id: "walks" }], hidden).map(({ id }) => id);
  expect(shown([])).toEqual(["0", "1", "2"]);
  // Hiding "gone" has no effect, because pin 1 falls under the ungrouped key.
  expect(shown(["walks", "gone"])).toEqual(["1", "2"]);
  expect(shown([UNGROUPED_COMPASS_KEY])).toEqual(["0"]);
});

test("the range is measured from the user, and ignored without a position", () => {
  const from = { latitude: 47, longitude: 8 };
  // Lies 1000.5 m away, between the two limits tested: outside 1000, inside 1001.
  const pin = destinationPoint(47, 8, 90, 1000.5);
  expect(isWithinRange(from, pin, 1000)).toBe(false);
  expect(isWithinRange(from, pin, 1001)).toBe(true);
  expect(isWithinRange(from, pin, null)).toBe(true);
  expect(isWithinRange(null, pin, 1000)).toBe(true);
});

test("the filter lists the groups by name; pins of deleted groups count as ungrouped", () => {
  const group = (id: string, name: string) => ({
    id,
    name,
    color: "red",
    createdAt: 0,
    collapsed: false,
  });
  // Sorting by character code would put the lower-case "berge" last; the expected order is Alpen,
  // berge, Wälder.
  const groups = [group("w", "Wälder"), group("a", "berge"), group("b", "Alpen")];
  const pins = ["w", "w", "gone", null].map((groupId, i) => examplePin({ id: `${i}`, groupId }));
  const rows = filterRows(pins, groups, ["w", UNGROUPED_COMPASS_KEY], "de");
  expect(rows.map(({ key, count, shown }) => [key, count, shown])).toEqual([
    ["b", 0, true],
    ["a", 0, true],
    ["w", 2, false],
    [UNGROUPED_COMPASS_KEY, 2, false],
  ]);
  // The first two pins both belong to "w", so there is no ungrouped row, just the three groups.
  expect(filterRows(pins.slice(0, 2), groups, [], "de")).toHaveLength(3);
});
