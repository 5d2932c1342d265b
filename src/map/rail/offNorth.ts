/** A map turned by this much shows the way back to north … */
const SHOW_FROM_DEG = 2;
/** … until it is as good as there. */
const HIDE_BELOW_DEG = 0.75;

export function isOffNorth(bearingDeg: number, before: boolean): boolean {
  "worklet";
  const clockwise = ((bearingDeg % 360) + 360) % 360;
  const offDeg = Math.min(clockwise, 360 - clockwise);
  return before ? offDeg > HIDE_BELOW_DEG : offDeg >= SHOW_FROM_DEG;
}
