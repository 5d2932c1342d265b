import { TRAIL_ORIGIN_ACCURACY_GATE_M, TRAIL_SIGNAL_WARNING_M } from "@/geo/trail/trailConstants";
import type { TrailPoint } from "@/geo/types";

/** Whether the signal is too weak for a useful recording. */
export function shouldWarnWeakSignal(
  points: readonly TrailPoint[],
  originProvisional: boolean,
): boolean {
  const originM = points[0]?.accuracy ?? 0;
  const latestM = points.at(-1)?.accuracy ?? null;
  if (points.length > 1 && latestM !== null && latestM <= TRAIL_ORIGIN_ACCURACY_GATE_M) {
    return false;
  }
  return originProvisional || Math.max(originM, latestM ?? 0) > TRAIL_SIGNAL_WARNING_M;
}
