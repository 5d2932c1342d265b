import type { DistanceParts } from "@/geo/format";
import { distanceBetween } from "@/geo/geodesy";
import { trailLengthM } from "@/geo/trail/trailPath";
import type { LatLng } from "@/geo/types";
import type { UnitFormats } from "@/geo/unitFormats";
import { i18n } from "@/i18n";

/** Figures of a trail that a row shows. */
export interface TrailSummary {
  lengthM: number;
  /** Absent when the trail has no points. */
  ends?: { start: LatLng; end: LatLng };
}

const summaries = new WeakMap<readonly LatLng[], TrailSummary>();

/** Cached by the points array, which is never mutated. */
export function summarizeTrail(points: readonly LatLng[]): TrailSummary {
  const known = summaries.get(points);
  if (known) return known;
  const [start, end] = [points[0], points.at(-1)];
  const summary = {
    lengthM: trailLengthM(points),
    ...(start && end ? { ends: { start, end } } : {}),
  };
  summaries.set(points, summary);
  return summary;
}

/** Distance texts of a row. A trail end nearby reads "Nearby", without a unit. */
export interface RowDistances {
  pin: DistanceParts;
  start?: DistanceParts;
  end?: DistanceParts;
}

export interface DistanceContext {
  units: UnitFormats;
  /** A trail end at most this far away counts as close by. */
  nearbyThresholdM?: number;
}

/** All distance texts of a row joined into one string, so that a row renders only if it changes. */
export function distanceKey(
  position: LatLng | null,
  pin: LatLng,
  ends: TrailSummary["ends"],
  { units, nearbyThresholdM = -1 }: DistanceContext,
): string {
  if (!position) return "";
  const read = (place: LatLng, nearbyM: number) => {
    const distanceM = distanceBetween(position, place);
    if (distanceM <= nearbyM) return `${i18n.t("arrival.nearby")}\n`;
    const { value, unit } = units.distanceParts(distanceM);
    return `${value}\n${unit}`;
  };
  const places = [read(pin, -1)];
  if (ends) places.push(read(ends.start, nearbyThresholdM), read(ends.end, nearbyThresholdM));
  return places.join("\n");
}

export function parseDistanceKey(key: string): RowDistances | null {
  if (key === "") return null;
  const texts = key.split("\n");
  const at = (index: number): DistanceParts => ({
    value: texts[2 * index]!,
    unit: texts[2 * index + 1]!,
  });
  return texts.length > 2 ? { pin: at(0), start: at(1), end: at(2) } : { pin: at(0) };
}

/** Number and unit as one text. */
export function spokenStat({ value, unit }: DistanceParts): string {
  return unit ? `${value} ${unit}` : value;
}
