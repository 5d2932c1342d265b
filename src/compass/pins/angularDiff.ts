/** The turn between two angles of any size, 0 to 180. */
export function angularDiff(aDeg: number, bDeg: number): number {
  "worklet";
  const turn = Math.abs(aDeg - bDeg) % 360;
  return Math.min(turn, 360 - turn);
}
