import { PILL_COLLAPSED_SIZE } from "@/ui/choice/pillMetrics";
import { FAB_CLEARANCE } from "@/ui/fab/fabLayout";

// Sizes of the map controls, in px.

export const VSEG_SIZE = 42;
export const VSEG_GAP = 8;
export const VSEG_PADDING = 6;
export const VSEG_ICON_SIZE = 17;
/** Space between controls below each other. */
export const VSEG_STACK_GAP = 12;
/** Centres a round button under a segmented control at the same edge. */
export const VSEG_PILL_COLUMN_INSET = (VSEG_SIZE + 2 * VSEG_PADDING - PILL_COLLAPSED_SIZE) / 2;
export const TWO_SEGMENT_SWITCH_HEIGHT = 2 * VSEG_SIZE + VSEG_GAP + 2 * VSEG_PADDING;

/** Distance of the top row of controls from the top safe-area inset. */
export const MAP_TOP_CONTROL_INSET = 12;
/** Distance of the rail from the end edge of the map. */
export const RAIL_RIGHT = 16;
export const RAIL_GAP = VSEG_STACK_GAP;
/** Space between the rail's controls in low windows. */
export const MAP_CONTROL_GAP = 8;
/** Width that other content keeps free for the rail. */
export const MAP_RAIL_EDGE_RESERVE = RAIL_RIGHT + VSEG_PILL_COLUMN_INSET + PILL_COLLAPSED_SIZE;

/** Height of the camera switch with the rotation toggle below it. */
export const MAP_CAMERA_CONTROLS_HEIGHT =
  TWO_SEGMENT_SWITCH_HEIGHT + RAIL_GAP + PILL_COLLAPSED_SIZE;
/** Distance of the camera controls from the bottom safe-area inset. */
export const MAP_CAMERA_CONTROLS_BOTTOM = FAB_CLEARANCE;
