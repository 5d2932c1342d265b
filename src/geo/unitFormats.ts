import {
  type DistanceParts,
  formatAccuracy,
  formatDistanceParts,
  formatElevationParts,
} from "./format";
import type { UnitSystem } from "./types";

interface UnitChoice {
  /** For distances, speeds and accuracies. */
  system: UnitSystem;
  elevationSystem: UnitSystem;
  /** Distances to the metre or foot. */
  precise: boolean;
  language: string;
}

/** Lengths as the user reads them; another object whenever one of the choices is another. */
export interface UnitFormats extends UnitChoice {
  distance: (metres: number) => string;
  distanceParts: (metres: number) => DistanceParts;
  elevation: (metres: number) => string;
  elevationParts: (metres: number) => DistanceParts;
  accuracy: (metres: number) => string;
}

const joined = ({ value, unit }: DistanceParts) => `${value} ${unit}`;

export function unitFormats(choice: UnitChoice): UnitFormats {
  const distanceParts = (metres: number) =>
    formatDistanceParts(metres, choice.system, choice.precise);
  const elevationParts = (metres: number) => formatElevationParts(metres, choice.elevationSystem);
  return {
    ...choice,
    distance: (metres) => joined(distanceParts(metres)),
    distanceParts,
    elevation: (metres) => joined(elevationParts(metres)),
    elevationParts,
    accuracy: (metres) => formatAccuracy(metres, choice.system),
  };
}
