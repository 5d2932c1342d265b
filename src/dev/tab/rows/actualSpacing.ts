import { formatDistance } from "@/geo/format";
import { captureThresholdM } from "@/geo/trail/trailRuns";
import { resolveUnitSystem } from "@/geo/units";
import type { StateFields } from "@/store/fields";

/** The real point spacing at the current accuracy. */
export function actualSpacing(
  state: Pick<StateFields, "sharedUserLocation" | "trailIntervalM" | "unitSystem">,
): string {
  const accuracyM = state.sharedUserLocation?.accuracy;
  if (accuracyM == null) return "Actual spacing depends on GPS accuracy · no fix yet";
  const roundedM = Math.round(accuracyM);
  const thresholdM = captureThresholdM(state.trailIntervalM, roundedM, roundedM);
  const spacing = formatDistance(thresholdM, resolveUnitSystem(state.unitSystem));
  return `Actual spacing ≈ ${spacing} at current GPS (±${roundedM} m)`;
}
