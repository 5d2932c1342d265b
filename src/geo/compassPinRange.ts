import type { UnitSystem } from "./types";
import { M_PER_MILE, M_PER_NAUTICAL_MILE, NAUTICAL_MILE_ABBREV } from "./units";

interface RangeScale {
  unitM: number;
  /** The same in every language. */
  unit: string;
  stops: readonly number[];
}

/** Slider stops in the large unit of the system. One more position after the last means unlimited. */
const MILE_STOPS = [1, 2, 3, 5, 10, 15, 25, 50, 100];
const SCALES: Record<UnitSystem, RangeScale> = {
  metric: { unitM: 1000, unit: "km", stops: [1, 2, 3, 5, 10, 15, 25, 40, 80, 150] },
  imperial: { unitM: M_PER_MILE, unit: "mi", stops: MILE_STOPS },
  nautical: { unitM: M_PER_NAUTICAL_MILE, unit: NAUTICAL_MILE_ABBREV, stops: MILE_STOPS },
};

/** Null means unlimited. */
type RangeM = number | null;

export function compassPinRangeStopCount(system: UnitSystem): number {
  return SCALES[system].stops.length + 1;
}

/** The slider position nearest to a range on a logarithmic scale. */
export function compassPinRangeIndex(rangeM: RangeM, system: UnitSystem): number {
  const { stops, unitM } = SCALES[system];
  if (rangeM === null) return stops.length;
  let nearest = 0;
  let smallest = Infinity;
  stops.forEach((stop, i) => {
    const distance = Math.abs(Math.log(rangeM / unitM / stop));
    if (distance < smallest) {
      nearest = i;
      smallest = distance;
    }
  });
  return nearest;
}

export function compassPinRangeFromIndex(index: number, system: UnitSystem): RangeM {
  const { stops, unitM } = SCALES[system];
  const stop = stops[Math.max(0, index)];
  return stop === undefined ? null : stop * unitM;
}

/** Snaps a range to the stops of the current unit system, after a change of system too. */
export function compassPinRangeMeters(rangeM: RangeM, system: UnitSystem): RangeM {
  return compassPinRangeFromIndex(compassPinRangeIndex(rangeM, system), system);
}

/** A label such as "5 mi"; null for unlimited. */
export function compassPinRangeValueLabel(rangeM: RangeM, system: UnitSystem): string | null {
  const { stops, unit } = SCALES[system];
  const stop = stops[compassPinRangeIndex(rangeM, system)];
  return stop === undefined ? null : `${stop} ${unit}`;
}

/** Converts the range that early versions stored as a word; undefined for an unknown word. */
export function legacyCompassPinRangeM(word: unknown, system: UnitSystem): RangeM | undefined {
  const { unitM } = SCALES[system];
  if (word === "unlimited") return null;
  if (word === "short") return (system === "metric" ? 8 : 5) * unitM;
  if (word === "medium") return (system === "metric" ? 40 : 25) * unitM;
  return undefined;
}
