/*
 * Checks that the controls stay put, move down by their overlap with the rail, or move up and in
 * when that overlap exceeds the room.
 */
import { expect, test } from "vitest";
import { cameraControlsOffset } from "./cameraControlsOffset";

// The low window overlaps by 24, within its room of 76; the landscape ones by 254 and 142, more
// than theirs.
test.each([
  ["in a tall window they stay", 915, 280, 76, { shiftDown: 0, shiftIn: 0 }],
  ["in a low one they move down", 640, 300, 76, { shiftDown: 24, shiftIn: 0 }],
  ["in landscape they stand beside the rail", 390, 280, 76, { shiftDown: -26, shiftIn: 66 }],
  ["in landscape with a short rail, too", 390, 168, 0, { shiftDown: -26, shiftIn: 66 }],
])("camera controls: %s", (_, height, railBottom, room, place) => {
  expect(cameraControlsOffset({ height, topInset: 0, bottomInset: 0, railBottom, room })).toEqual(
    place,
  );
});
