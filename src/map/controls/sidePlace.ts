import { FAB_CLEARANCE } from "@/ui/fab/fabLayout";
import {
  MAP_CAMERA_CONTROLS_HEIGHT,
  MAP_TOP_CONTROL_INSET,
  RAIL_GAP,
  VSEG_PADDING,
  VSEG_SIZE,
} from "@/map/rail/metrics";

/** Offsets that keep the camera controls clear of the rail. */
export interface SidePlace {
  shiftDown: number;
  shiftIn: number;
}

const BESIDE_PX = VSEG_SIZE + 2 * VSEG_PADDING + RAIL_GAP;

/**
 * The camera's controls stand below the rail at the edge. Where the window is too low for both they
 * move down as far as there is room, else to the rail's side, where both begin at the same height.
 */
export function sidePlace(window: {
  height: number;
  topInset: number;
  bottomInset: number;
  railBottom: number;
  /** Below the camera's controls. */
  room: number;
}): SidePlace {
  const { height, topInset, bottomInset, railBottom, room } = window;
  const top = height - bottomInset - FAB_CLEARANCE - MAP_CAMERA_CONTROLS_HEIGHT;
  const overlap = Math.max(0, railBottom + RAIL_GAP - top);
  if (overlap <= room) return { shiftDown: overlap, shiftIn: 0 };
  return { shiftDown: topInset + MAP_TOP_CONTROL_INSET - top, shiftIn: BESIDE_PX };
}
