import { angularDiff } from "@/geo/bearings";

const COLLISION_ENTER_DEG = 6;
const COLLISION_EXIT_DEG = 10;

/** Whether a chip makes way for a pin that stands at nearly the same bearing. */
export function isPushedOut(
  wasOut: boolean,
  bearingDeg: number,
  pinAzimuths: readonly number[],
): boolean {
  "worklet";
  let gapDeg = 180;
  for (const pinDeg of pinAzimuths) {
    gapDeg = Math.min(gapDeg, angularDiff(bearingDeg, pinDeg));
  }
  return wasOut ? gapDeg <= COLLISION_EXIT_DEG : gapDeg < COLLISION_ENTER_DEG;
}
