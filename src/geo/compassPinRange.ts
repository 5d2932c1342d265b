import { largeUnit } from "./format";
import type { UnitSystem } from "./types";
import { M_PER_MILE, M_PER_NAUTICAL_MILE } from "./units";

interface RangeScale {
  unitM: number;
  stops: readonly number[];
}

/** Stops of the slider, in the large unit of each system. After the last comes "unlimited". */
const MILE_STOPS = [1, 2, 3, 5, 10, 15, 25, 50, 100];
const SCALES: Record<UnitSystem, RangeScale> = {
  metric: { unitM: 1000, stops: [1, 2, 3, 5, 10, 15, 25, 40, 80, 150] },
  imperial: { unitM: M_PER_MILE, stops: MILE_STOPS },
  nautical: { unitM: M_PER_NAUTICAL_MILE, stops: MILE_STOPS },
};

/** Null is unlimited. */
type RangeM = number | null;

export function compassPinRangeStopCount(system: UnitSystem): number {
  return SCALES[system].stops.length + 1;
}

/** The slider position nearest to a range, by ratio: 12 km is nearer to 10 than to 15. */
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

/** A range chosen in one system follows a change of system to the nearest stop of the other. */
export function compassPinRangeMeters(rangeM: RangeM, system: UnitSystem): RangeM {
  return compassPinRangeFromIndex(compassPinRangeIndex(rangeM, system), system);
}

/** Such as "5 mi"; null for unlimited, which has a word of its own. */
export function compassPinRangeValueLabel(rangeM: RangeM, system: UnitSystem): string | null {
  const { stops } = SCALES[system];
  const stop = stops[compassPinRangeIndex(rangeM, system)];
  return stop === undefined ? null : `${stop} ${largeUnit(0, system).unit}`;
}

/** Early releases stored the range as a word. Undefined when there is nothing to take over. */
export function legacyCompassPinRangeM(word: unknown, system: UnitSystem): RangeM | undefined {
  const { unitM } = SCALES[system];
  if (word === "unlimited") return null;
  if (word === "short") return (system === "metric" ? 8 : 5) * unitM;
  if (word === "medium") return (system === "metric" ? 40 : 25) * unitM;
  return undefined;
}
