import { type PathIndex, trailLengthM } from "@/geo/trail/trailPath";
import type { PressureSample, TrailPoint } from "@/geo/types";

/** Horizontal axis of a trail's chart. */
export type ChartAxis =
  | { kind: "distance"; lengthM: number }
  | { kind: "time"; startT: number; endT: number };

/** Largest share of points that aren't later than the one before, in a trail with usable times. */
const MAX_SHARE_NOT_LATER = 0.25;

function timestampsUsable(points: readonly TrailPoint[]): boolean {
  if (!(points.at(-1)!.t > points[0]!.t)) return false;
  const notLater = points.filter((point, i) => i > 0 && point.t <= points[i - 1]!.t).length;
  return notLater / (points.length - 1) <= MAX_SHARE_NOT_LATER;
}

/** Time, or the distance for trails without usable times. */
export function chooseAxis(
  points: readonly TrailPoint[],
  forceDistance: boolean,
  pressure?: readonly PressureSample[],
): ChartAxis {
  if (forceDistance || points.length < 2 || !timestampsUsable(points)) {
    return { kind: "distance", lengthM: trailLengthM(points) };
  }
  const endT = Math.max(points.at(-1)!.t, pressure?.at(-1)?.t ?? -Infinity);
  return { kind: "time", startT: points[0]!.t, endT };
}

const PX_PER_COLUMN = 2;
const MAX_COLUMNS = 160;

/** Number of columns for a chart's width. */
export function columnCount(widthPx: number): number {
  return Math.min(MAX_COLUMNS, Math.max(2, Math.round(widthPx / PX_PER_COLUMN)));
}

/** Evenly spaced times or distances, from the start to the end of the axis. */
export function columnStops(axis: ChartAxis, count: number): number[] {
  const [start, end] = axis.kind === "time" ? [axis.startT, axis.endT] : [0, axis.lengthM];
  if (count < 2) return [start];
  return Array.from({ length: count }, (_, i) => start + (i * (end - start)) / (count - 1));
}

/** Distance along the trail at a given time. */
export function distanceAtTime(
  points: readonly TrailPoint[],
  { cumulative, totalM }: PathIndex,
  time: number,
): number {
  const [first, last] = [points[0], points.at(-1)];
  if (!first || !last || time <= first.t) return 0;
  if (time >= last.t) return totalM;
  let low = 0;
  let high = points.length - 1;
  while (low < high - 1) {
    const middle = (low + high) >> 1;
    if (points[middle]!.t <= time) low = middle;
    else high = middle;
  }
  const stepMs = points[low + 1]!.t - points[low]!.t;
  const fraction = stepMs > 0 ? (time - points[low]!.t) / stepMs : 0;
  return cumulative[low]! + (cumulative[low + 1]! - cumulative[low]!) * fraction;
}
