import type { LatLng } from "@/geo/types";
import type { LngLatBounds } from "@/platform/map/types";

/** Web Mercator shows nothing beyond it. */
const MAX_LATITUDE = 85.05;

type MaybePoint = Partial<LatLng> | null | undefined;

const isPlaced = (point: MaybePoint): point is LatLng =>
  Number.isFinite(point?.latitude) && Number.isFinite(point?.longitude);

/** Smallest bounds of all points with finite coordinates; may cross the date line. */
export function boundsOfPoints(...lists: (readonly MaybePoint[])[]): LngLatBounds | null {
  let west = Infinity;
  let south = Infinity;
  let east = -Infinity;
  let north = -Infinity;
  // Long trails are framed with each position: copy and sort no points here.
  for (const points of lists) {
    for (const point of points) {
      if (!isPlaced(point)) continue;
      west = Math.min(west, point.longitude);
      south = Math.min(south, point.latitude);
      east = Math.max(east, point.longitude);
      north = Math.max(north, point.latitude);
    }
  }
  if (west > east) return null;
  if (east - west > 180) [west, east] = narrowestSpan(lists.flat().filter(isPlaced));
  return [west, south, east, north];
}

/** The longitudes from west to east across the narrower side; east may exceed 180. */
function narrowestSpan(points: readonly LatLng[]): [west: number, east: number] {
  const sorted = points.map(({ longitude }) => longitude).sort((a, b) => a - b);
  let west = sorted[0]!;
  let east = sorted.at(-1)!;
  let widest = west + 360 - east;
  for (let i = 1; i < sorted.length; i++) {
    const gap = sorted[i]! - sorted[i - 1]!;
    if (gap <= widest) continue;
    widest = gap;
    west = sorted[i]!;
    east = sorted[i - 1]! + 360;
  }
  return [west, east];
}

/** Widens the bounds to a minimum span around the same centre. */
export function withMinSpan(
  [west, south, east, north]: LngLatBounds,
  spanDeg: number,
): LngLatBounds {
  const byLng = Math.max(0, spanDeg - (east - west)) / 2;
  const byLat = Math.max(0, spanDeg - (north - south)) / 2;
  return [west - byLng, south - byLat, east + byLng, north + byLat];
}

/** Grows the bounds on each side by a share of their size; a negative share shrinks them. */
export function expandBounds(
  [west, south, east, north]: LngLatBounds,
  share: number,
): LngLatBounds {
  const byLng = (east - west) * share;
  const byLat = (north - south) * share;
  return [west - byLng, south - byLat, east + byLng, north + byLat];
}

/** Cuts the bounds where the map's projection ends, towards the poles. */
export function withinProjection([west, south, east, north]: LngLatBounds): LngLatBounds {
  const clamp = (latitude: number) => Math.max(-MAX_LATITUDE, Math.min(latitude, MAX_LATITUDE));
  return [west, clamp(south), east, clamp(north)];
}

export function boundsContain(outer: LngLatBounds, inner: LngLatBounds): boolean {
  // Longitudes of the same place may differ by 360°.
  const turn = 360 * Math.round((outer[0] + outer[2] - inner[0] - inner[2]) / 720);
  return (
    inner[0] + turn >= outer[0] &&
    inner[1] >= outer[1] &&
    inner[2] + turn <= outer[2] &&
    inner[3] <= outer[3]
  );
}
