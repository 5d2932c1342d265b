/*
 * Checks the shifts for windows where the controls clear the rail, overlap it within the free
 * room, or overlap it by more.
 */
import { expect, test } from "vitest";
import { sidePlace } from "./sidePlace";

// A negative shiftDown moves the controls up, which happens only together with shiftIn.
test.each([
  ["a tall window", 915, 280, 76, { shiftDown: 0, shiftIn: 0 }],
  ["a low one", 640, 300, 76, { shiftDown: 24, shiftIn: 0 }],
  ["one held sideways", 390, 280, 76, { shiftDown: -26, shiftIn: 66 }],
  ["one held sideways, with a button below", 390, 168, 0, { shiftDown: -26, shiftIn: 66 }],
])("beside the rail of %s", (_, height, railBottom, room, place) => {
  expect(sidePlace({ height, topInset: 0, bottomInset: 0, railBottom, room })).toEqual(place);
});
