import {
  type DistanceParts,
  formatAccuracy,
  formatDistance,
  formatDistanceParts,
  formatElevation,
  formatElevationParts,
} from "./format";
import type { UnitSystem } from "./types";

interface UnitChoice {
  /** For distances, speeds and accuracies. */
  system: UnitSystem;
  elevationSystem: UnitSystem;
  /** The setting `preciseDistance`. */
  precise: boolean;
  language: string;
}

/** The formatters bound to the user's units. A new object after any change, so that screens render again. */
export interface UnitFormats extends UnitChoice {
  distance: (metres: number, precise?: boolean) => string;
  distanceParts: (metres: number) => DistanceParts;
  elevation: (metres: number) => string;
  elevationParts: (metres: number) => DistanceParts;
  accuracy: (metres: number) => string;
}

export function unitFormats(choice: UnitChoice): UnitFormats {
  const { system, elevationSystem } = choice;
  return {
    ...choice,
    distance: (metres, precise = choice.precise) => formatDistance(metres, system, precise),
    distanceParts: (metres) => formatDistanceParts(metres, system, choice.precise),
    elevation: (metres) => formatElevation(metres, elevationSystem),
    elevationParts: (metres) => formatElevationParts(metres, elevationSystem),
    accuracy: (metres) => formatAccuracy(metres, system),
  };
}
