import { angularDiff, shorterTurn } from "@/geo/bearings";

export const PX_PER_DEG = 4;

/** Distance of a bearing from the strip's middle in px, positive to the right. */
export function stripOffset(headingDeg: number, bearingDeg: number): number {
  "worklet";
  return shorterTurn(headingDeg, bearingDeg) * PX_PER_DEG;
}

const TARGET_ENTER_DEG = 4;
const TARGET_EXIT_DEG = 9;

/** Whether the phone points at the target, with hysteresis. */
export function isOnTarget(wasOn: boolean, headingDeg: number, bearingDeg: number): boolean {
  "worklet";
  const awayDeg = angularDiff(headingDeg, bearingDeg);
  return wasOn ? awayDeg <= TARGET_EXIT_DEG : awayDeg < TARGET_ENTER_DEG;
}
