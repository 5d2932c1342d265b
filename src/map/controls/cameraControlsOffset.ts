import {
  MAP_CAMERA_CONTROLS_BOTTOM,
  MAP_CAMERA_CONTROLS_HEIGHT,
  MAP_TOP_CONTROL_INSET,
  RAIL_GAP,
  VSEG_PADDING,
  VSEG_SIZE,
} from "@/map/rail/metrics";

/** Offsets that keep the camera controls clear of the rail. */
export interface ControlsOffset {
  shiftDown: number;
  shiftIn: number;
}

/** Width of one column of controls with its gap. */
const COLUMN_PX = VSEG_SIZE + 2 * VSEG_PADDING + RAIL_GAP;

/**
 * Places the camera controls below the rail. In a low window they move down as far as there is room;
 * without enough room they stand beside the rail, at its height.
 */
export function cameraControlsOffset(window: {
  height: number;
  topInset: number;
  bottomInset: number;
  railBottom: number;
  /** Free height below the camera controls. */
  room: number;
}): ControlsOffset {
  const { height, topInset, bottomInset, railBottom, room } = window;
  const top = height - bottomInset - MAP_CAMERA_CONTROLS_BOTTOM - MAP_CAMERA_CONTROLS_HEIGHT;
  const overlap = Math.max(0, railBottom + RAIL_GAP - top);
  if (overlap <= room) return { shiftDown: overlap, shiftIn: 0 };
  return { shiftDown: topInset + MAP_TOP_CONTROL_INSET - top, shiftIn: COLUMN_PX };
}
