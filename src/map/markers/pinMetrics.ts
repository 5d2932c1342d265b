import { TRAIL_MARKER_SIZE } from "@/geo/trail/trailConstants";

export const PIN_CHIP_SIZE = Math.round(TRAIL_MARKER_SIZE * 1.15);

/** The name below a pin's badge, in px. */
export const PIN_NAME = {
  gap: 3,
  maxWidth: TRAIL_MARKER_SIZE * 5,
  /** Of the text and the padding around it. */
  height: 19,
  padding: 6,
  fontSize: 11,
};
