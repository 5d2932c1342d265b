import { TRAIL_MARKER_SIZE } from "./trailLook";

export const PIN_CHIP_SIZE = Math.round(TRAIL_MARKER_SIZE * 1.15);

/** Sizes of the name label below a pin, in px. */
export const PIN_NAME = {
  gap: 3,
  maxWidth: TRAIL_MARKER_SIZE * 5,
  /** Text and padding. */
  height: 19,
  padding: 6,
  fontSize: 11,
};
