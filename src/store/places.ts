import type { LatLng, TrailPoint } from "@/geo/types";

/** Whether there is such a place on the Earth. */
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

/** Beyond it `Date` holds no time, and formatting throws. */
const MAX_TIME_MS = 8.64e15;

export function isTime(value: unknown): value is number {
  return typeof value === "number" && Math.abs(value) <= MAX_TIME_MS;
}

function isTrailPoint(value: unknown): value is TrailPoint {
  return isPlace(value) && isTime((value as Partial<TrailPoint>).t);
}

/** The same list when every point can be used. */
export function usablePoints(points: readonly unknown[]): TrailPoint[] {
  return points.every(isTrailPoint) ? (points as TrailPoint[]) : points.filter(isTrailPoint);
}
