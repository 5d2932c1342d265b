import { isPrecise } from "@/geo/accuracy";
import { TRAIL_SIGNAL_WARNING_M } from "@/geo/trail/trailConstants";

interface RecordingSignal {
  /** The first point may still be replaced by a better fix. */
  originProvisional: boolean;
  /** Null while unknown. */
  originAccuracyM: number | null;
  latestAccuracyM: number | null;
  pointCount: number;
}

/** Whether the signal is too weak for a useful recording. */
export function shouldWarnWeakSignal({
  originProvisional,
  originAccuracyM,
  latestAccuracyM,
  pointCount,
}: RecordingSignal): boolean {
  if (pointCount > 1 && isPrecise(latestAccuracyM)) return false;
  const worstM = Math.max(originAccuracyM ?? 0, latestAccuracyM ?? 0);
  return originProvisional || worstM > TRAIL_SIGNAL_WARNING_M;
}
