/*
 * Checks for which items of a wrapping row a bullet follows, given their widths and the room.
 */
import { expect, it } from "vitest";
import { staysWithNext } from "./lineBreaks";

it.each([
  ["all on one line", [100, 100, 60], 300, [true, true, false]],
  ["the last on a line of its own", [100, 130, 60], 300, [true, false, false]],
  ["a line begins anew", [200, 120, 140], 300, [false, true, false]],
  ["a line as wide as its parts, each rounded up", [133, 111], 263, [true, false]],
  ["one that is wider than the room", [400, 100, 60], 300, [false, true, false]],
])("bullets are shown only between items of the same line: %s", (_, widths, room, expected) => {
  // With a gap of 20, 133 + 20 + 111 = 264 still fits into 263 thanks to the rounding tolerance.
  expect(staysWithNext(widths, room, 20)).toEqual(expected);
});
