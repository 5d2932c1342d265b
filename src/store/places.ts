import type { LatLng, TrailPoint } from "@/geo/types";

/** Whether the coordinates are finite and in range. */
export function isPlace(value: unknown): value is LatLng {
  if (typeof value !== "object" || value === null) return false;
  const { latitude, longitude } = value as Record<string, unknown>;
  return (
    typeof latitude === "number" &&
    typeof longitude === "number" &&
    Math.abs(latitude) <= 90 &&
    Math.abs(longitude) <= 180
  );
}

/** The limit of `Date`. Formatting a later time throws. */
const MAX_TIME_MS = 8.64e15;

export function isTime(value: unknown): value is number {
  return typeof value === "number" && Math.abs(value) <= MAX_TIME_MS;
}

function isTrailPoint(value: unknown): value is TrailPoint {
  return isPlace(value) && isTime((value as Partial<TrailPoint>).t);
}

/** Returns the same list if all points are valid. */
export function usablePoints(points: readonly unknown[]): TrailPoint[] {
  return points.every(isTrailPoint) ? (points as TrailPoint[]) : points.filter(isTrailPoint);
}
