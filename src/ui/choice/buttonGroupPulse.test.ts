/*
 * Checks which of four tiles a selection squeezes, also when nothing was selected before.
 */
import { expect, test } from "vitest";
import { isSqueezed } from "./buttonGroupPulse";

test("a selection squeezes the tiles beside it, but not the one selected before", () => {
  const squeezed = (from: number, to: number) =>
    [0, 1, 2, 3].filter((at) => isSqueezed(at, { from, to }));
  // From 1 to 2, tile 1 is beside the target but was selected before, so only 3 remains.
  expect([squeezed(0, 2), squeezed(1, 2), squeezed(-1, 1)]).toEqual([[1, 3], [3], [0, 2]]);
});
