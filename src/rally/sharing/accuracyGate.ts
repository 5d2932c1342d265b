import {
  RALLY_ACCURACY_GATE_M,
  RALLY_ACCURACY_GATE_MAX_STALENESS_MS,
  RALLY_ACCURACY_GATE_STALENESS_INTERVALS,
} from "@/rules/rally";

export const isCoarse = (accuracyM: number | null | undefined): accuracyM is number =>
  accuracyM != null && accuracyM > RALLY_ACCURACY_GATE_M;

/** How much longer a coarse position waits for a better one, when the others have had none for `waitedMs`. */
export function coarseHoldMs(intervalMs: number, waitedMs: number): number {
  const limitMs = Math.min(
    intervalMs * RALLY_ACCURACY_GATE_STALENESS_INTERVALS,
    RALLY_ACCURACY_GATE_MAX_STALENESS_MS,
  );
  return Math.max(0, limitMs - waitedMs);
}
