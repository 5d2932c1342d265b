/*
 * Pins down the limits at which a touch starts to drag a sheet and at which a release closes it.
 * Both functions are pure, so plain numbers stand in for touches.
 */
import { expect, test } from "vitest";
import { decideSheetDrag, dismissesSheet } from "./sheetDrag";

/**
 * One start lies below the 36 px handle band, the other inside it.
 */
const CONTENT = 100;
const HANDLE = 20;

test.each([
  ["a small movement decides nothing", [3, 8, CONTENT, 0], "wait"],
  ["down on content at its top", [0, 9, CONTENT, 0], "drag"],
  ["down on scrolled content", [0, 9, CONTENT, 1], "leave"],
  ["down on the handle of scrolled content", [0, 9, HANDLE, 300], "drag"],
  ["the band's last pixel is still the handle", [0, 9, 36, 300], "drag"],
  ["up", [0, -9, HANDLE, 0], "leave"],
  ["sideways", [9, 8, CONTENT, 0], "leave"],
  ["a little sideways", [8, 2, CONTENT, 0], "wait"],
  ["a diagonal counts as down", [-9, 9, CONTENT, 0], "drag"],
] as const)("%s", (_, [dx, dy, startY, scrollY], decision) => {
  expect(decideSheetDrag({ dx, dy, startY, scrollY, locked: false })).toBe(decision);
  // A lock wins over every row, even those that would otherwise wait.
  expect(decideSheetDrag({ dx, dy, startY, scrollY, locked: true })).toBe("leave");
});

// Both limits are exclusive: 80 px at 500 px per second stays open.
test("a long pull or a quick flick closes the sheet", () => {
  expect(dismissesSheet(80, 500)).toBe(false);
  expect(dismissesSheet(81, 0)).toBe(true);
  expect(dismissesSheet(10, 501)).toBe(true);
  expect(dismissesSheet(10, -900)).toBe(false);
});
