import { CENTER, polar } from "@/compass/dial/geometry";
import { shorterTurn } from "@/geo/bearings";
import { offCourseDeg } from "./readout";

const BEARING_ARC_INNER_RADIUS = 144;
const BEARING_ARC_OUTER_RADIUS = 152;
export const BEARING_ARC_THICKNESS = BEARING_ARC_OUTER_RADIUS - BEARING_ARC_INNER_RADIUS;
const ARC_RADIUS = (BEARING_ARC_INNER_RADIUS + BEARING_ARC_OUTER_RADIUS) / 2;
/** Half the width of a label: how far beyond the arc labels are hidden. */
const SUBMAJOR_FADE_PADDING_DEG = 4;
/** No arc is drawn for a smaller difference between heading and locked bearing. */
export const BEARING_ARC_MIN_VISIBLE_DEG = 0.5;

/** The shorter arc from the locked bearing to the top of the dial. */
export function lockArcPath(offDeg: number): string {
  "worklet";
  const { x, y } = polar(-offDeg, ARC_RADIUS);
  const sweep = offDeg > 0 ? 1 : 0;
  return `M${x} ${y}A${ARC_RADIUS} ${ARC_RADIUS} 0 0 ${sweep} ${CENTER} ${CENTER - ARC_RADIUS}`;
}

/** Whether a label at this angle of the ring would lie under the arc. */
export function isUnderLockArc(
  angleDeg: number,
  headingDeg: number,
  lockedDeg: number | null,
): boolean {
  "worklet";
  if (lockedDeg === null) return false;
  const offDeg = offCourseDeg(headingDeg, lockedDeg);
  if (Math.abs(offDeg) < BEARING_ARC_MIN_VISIBLE_DEG) return false;
  const alongDeg = shorterTurn(lockedDeg, angleDeg) * Math.sign(offDeg);
  return (
    alongDeg >= -SUBMAJOR_FADE_PADDING_DEG &&
    alongDeg <= Math.abs(offDeg) + SUBMAJOR_FADE_PADDING_DEG
  );
}
