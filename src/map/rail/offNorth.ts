import { angularDiff } from "@/geo/bearings";

/** Hysteresis: the north indicator shows from the first angle on and hides below the second. */
const SHOW_ABOVE_DEG = 2;
const HIDE_BELOW_DEG = 0.75;

export function isOffNorth(bearingDeg: number, wasOffNorth: boolean): boolean {
  "worklet";
  const offDeg = angularDiff(bearingDeg, 0);
  return wasOffNorth ? offDeg > HIDE_BELOW_DEG : offDeg >= SHOW_ABOVE_DEG;
}
