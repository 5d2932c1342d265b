import { PILL_COLLAPSED_SIZE } from "@/ui/choice/pillMetrics";

/** Below the top safe-area inset. */
export const MAP_TOP_CONTROL_INSET = 12;
/** From the edge of the map. */
export const RAIL_RIGHT = 16;
export const RAIL_GAP = 12;
/** On low windows. */
export const MAP_CONTROL_GAP = 8;

export const VSEG_SIZE = 42;
export const VSEG_GAP = 8;
export const VSEG_PADDING = 6;
/** Centres a round button under a segmented control at the same edge. */
export const VSEG_PILL_COLUMN_INSET = (VSEG_SIZE + 2 * VSEG_PADDING - PILL_COLLAPSED_SIZE) / 2;
export const TWO_SEGMENT_SWITCH_HEIGHT = 2 * VSEG_SIZE + VSEG_GAP + 2 * VSEG_PADDING;

/** Width that other content keeps free for the rail. */
export const MAP_RAIL_EDGE_RESERVE = RAIL_RIGHT + VSEG_PILL_COLUMN_INSET + PILL_COLLAPSED_SIZE;

/** Of the camera switch and the rotation toggle below it. */
export const MAP_CAMERA_CONTROLS_HEIGHT =
  TWO_SEGMENT_SWITCH_HEIGHT + RAIL_GAP + PILL_COLLAPSED_SIZE;
