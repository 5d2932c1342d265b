/*
 * Checks the place of a row in its group and the corner radii that follow from it, at rest and
 * during a swipe. The swipe cases share a group of three rows; a helper swipes one of them and
 * writes the radii of all three as one string, so that a case also shows which corners must not
 * move.
 */
import { expect, test } from "vitest";
import {
  type GroupedRowItem,
  groupedPositionAt,
  groupedRowRadii,
  swipedCorners,
  type SwipeMoment,
} from "./groupedRows";

test("a row's place in its group", () => {
  const places = [1, 2, 3].map((count) =>
    Array.from({ length: count }, (_, index) => groupedPositionAt(index, count)).join(" "),
  );
  expect(places).toEqual(["solo", "top bottom", "top middle bottom"]);
  expect(Object.values(groupedRowRadii("top"))).toEqual([16, 16, 4, 4]);
  expect(Object.values(groupedRowRadii())).toEqual([16, 16, 16, 16]);
});

const rows: GroupedRowItem[] = ["a", "b", "c"].map((id, index, ids) => ({
  id,
  position: groupedPositionAt(index, ids.length),
  aboveId: ids[index - 1] ?? null,
  belowId: ids[index + 1] ?? null,
}));

/**
 * Each row reads as top/bottom radius; `more` is spread last and so overrides the resting values.
 */
function cornersWhile(swiped: number, more: Partial<SwipeMoment>): string {
  const { id: activeId, aboveId, belowId } = rows[swiped]!;
  const rest = { tx: 0, threshold: 100, detach: 0, deleting: false };
  const swipe = { activeId, aboveId, belowId, ...rest, ...more };
  return rows
    .map((row) => swipedCorners(row, swipe))
    .map(({ top, bottom }) => `${top}/${bottom}`)
    .join(" ");
}

// At -50 of 100 px, half the distance times the share of 0.5 gives a morph of 0.25, so an inner
// corner is 4 + 12 * 0.25 = 7. Deleting ignores `tx`, and a neighbour left at the end of the group
// gets 16 there.
test.each([
  ["at rest", 1, {}, "16/4 4/4 4/16"],
  ["half-way to the arm distance", 1, { tx: -50 }, "16/7 7/7 7/16"],
  ["at the arm distance", 1, { tx: 100 }, "16/10 10/10 10/16"],
  ["armed", 1, { tx: 100, detach: 1 }, "16/16 16/16 16/16"],
  ["with an arm distance of 0", 1, { tx: 100, threshold: 0 }, "16/4 4/4 4/16"],
  ["the first row armed", 0, { detach: 1 }, "16/16 16/4 4/16"],
  ["deleting the middle row", 1, { tx: 100, deleting: true }, "16/4 4/4 4/16"],
  ["deleting the last row", 2, { tx: 100, deleting: true }, "16/4 4/16 4/16"],
  ["deleting the first row", 0, { deleting: true }, "16/4 16/4 4/16"],
])("the corners of three rows, %s", (_, swiped, swipe, corners) => {
  expect(cornersWhile(swiped, swipe)).toBe(corners);
});

// `detach` is 1 here, yet a bare position has no id to match against the swipe.
test("a row given by its position isn't animated", () => {
  const swipe = { activeId: "a", aboveId: null, belowId: "b", tx: 9, threshold: 9, detach: 1 };
  expect(swipedCorners("middle", { ...swipe, deleting: false })).toEqual({ top: 4, bottom: 4 });
});
