/** Hysteresis: the north button shows from the first angle on and hides below the second. */
const SHOW_FROM_DEG = 2;
const HIDE_BELOW_DEG = 0.75;

export function isOffNorth(bearingDeg: number, before: boolean): boolean {
  "worklet";
  const clockwise = ((bearingDeg % 360) + 360) % 360;
  const offDeg = Math.min(clockwise, 360 - clockwise);
  return before ? offDeg > HIDE_BELOW_DEG : offDeg >= SHOW_FROM_DEG;
}
