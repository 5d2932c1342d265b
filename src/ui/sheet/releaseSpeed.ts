/** A finger that has rested this long is let go without speed. */
const REST_MS = 100;

/** A drag's speed as it ends; the browser reports that of the last movement, however long ago. */
export function releaseSpeed(speed: number, movedAtMs: number): number {
  "worklet";
  return Date.now() - movedAtMs > REST_MS ? 0 : speed;
}
