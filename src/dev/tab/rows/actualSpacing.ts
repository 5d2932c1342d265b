import { captureThresholdM } from "@/geo/trail/trailRuns";
import { unitFormats } from "@/geo/unitFormats";
import { resolveUnitSystem } from "@/geo/units";
import { i18n } from "@/i18n";
import type { StateFields } from "@/store/fields";

/** The real point spacing at the current accuracy. */
export function actualSpacing(
  state: Pick<
    StateFields,
    | "sharedUserLocation"
    | "trailIntervalM"
    | "unitSystem"
    | "elevationUnitSystem"
    | "preciseDistance"
  >,
): string {
  const accuracyM = state.sharedUserLocation?.accuracy;
  if (accuracyM == null) return "Actual spacing depends on GPS accuracy · no fix yet";
  const roundedM = Math.round(accuracyM);
  const units = unitFormats({
    system: resolveUnitSystem(state.unitSystem),
    elevationSystem: resolveUnitSystem(state.elevationUnitSystem),
    precise: state.preciseDistance,
    language: i18n.language,
  });
  const spacing = units.distance(captureThresholdM(state.trailIntervalM, roundedM, roundedM));
  return `Actual spacing ≈ ${spacing} at current GPS (±${roundedM} m)`;
}
