import type { DistanceParts } from "@/geo/format";
import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { UnitFormats } from "@/geo/unitFormats";
import { i18n } from "@/i18n";
import type { TrailEndpoints } from "./trailMaps";

/** Distance to an end of a trail. */
interface EndpointStat extends DistanceParts {
  /** Set while the end is nearby; the value is a word then, without a unit. */
  emphasized: boolean;
}

/** Distance texts of a row. */
export interface RowDistances {
  pin: DistanceParts;
  start?: EndpointStat;
  end?: EndpointStat;
}

export interface DistanceContext {
  units: UnitFormats;
  /** A trail end at most this far away counts as close by. */
  nearbyThresholdM?: number;
}

function endpointStat(
  position: LatLng,
  end: LatLng,
  { units, nearbyThresholdM = -1 }: DistanceContext,
): EndpointStat {
  const distanceM = distanceBetween(position, end);
  return distanceM <= nearbyThresholdM
    ? { value: i18n.t("arrival.nearby"), unit: "", emphasized: true }
    : { ...units.distanceParts(distanceM), emphasized: false };
}

/** All distance texts of a row joined into one string, so that a row renders only if it changes. */
export function distanceKey(
  position: LatLng | null,
  pin: LatLng,
  ends: TrailEndpoints | undefined,
  context: DistanceContext,
): string {
  if (!position) return "";
  const stats = [context.units.distanceParts(distanceBetween(position, pin))];
  if (ends) {
    stats.push(endpointStat(position, ends.start, context));
    stats.push(endpointStat(position, ends.end, context));
  }
  return stats.map(({ value, unit }) => `${value}\n${unit}`).join("\n");
}

export function parseDistanceKey(key: string): RowDistances | null {
  if (key === "") return null;
  const texts = key.split("\n");
  const at = (index: number): EndpointStat => {
    const [value, unit] = [texts[2 * index]!, texts[2 * index + 1]!];
    return { value, unit, emphasized: unit === "" };
  };
  return texts.length > 2 ? { pin: at(0), start: at(1), end: at(2) } : { pin: at(0) };
}

/** Number and unit as one text. */
export function spokenStat(value: string, unit?: string): string {
  return unit ? `${value} ${unit}` : value;
}
