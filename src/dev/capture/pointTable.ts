/*
 * Formats trail points as rows of fixed width that line up under `POINT_TABLE_HEADER`. The padding
 * in `pointLines` and the spacing of the header must change together.
 */
import { distanceBetween } from "@/geo/geodesy";
import type { TrailPoint } from "@/geo/types";

export function fmt(value: number, decimals = 1): string {
  return Number.isFinite(value) ? value.toFixed(decimals) : "inf";
}

/** Points of early releases may lack the accuracy. */
export const fmtAcc = (accuracy?: number | null) => (accuracy == null ? "?" : fmt(accuracy));

export const POINT_TABLE_HEADER = "  i             t  dt(s)        lat         lon   acc   dist(m)";

/** One row per existing point of the range; times are UTC. */
export function pointLines(points: readonly TrailPoint[], from: number, to: number): string[] {
  // A range may start before the trail: from -3 begins at row 0. `to` is inclusive. The first row
  // still measures from the point before the range, and only point 0 has none.
  const first = Math.max(0, from);
  return points.slice(first, to + 1).map((point, offset) => {
    const before = points[first + offset - 1];
    return [
      String(first + offset).padStart(3),
      new Date(point.t).toISOString().slice(11, 23).padStart(14),
      (before ? fmt((point.t - before.t) / 1000) : "?").padStart(7),
      fmt(point.latitude, 6).padStart(11),
      fmt(point.longitude, 6).padStart(12),
      fmtAcc(point.accuracy).padStart(6),
      (before ? fmt(distanceBetween(before, point)) : "-").padStart(10),
    ].join("");
  });
}
