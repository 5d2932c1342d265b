import { distanceBetween, EARTH_RADIUS_M, RAD_PER_DEG } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { boundsOfPoints } from "@/map/camera/frames";
import type { CameraStop, EdgeInsets, LngLat, LngLatBounds } from "@/platform/map/types";

export const USER_ZOOM = 13.5;
const CLOSE_ZOOM = 16;
/** What lies within this diagonal is shown with its surroundings. */
const CLOSE_SPAN_M = 150;
export const CAMERA_MS = 600;
/** Of the engine's tiles, from which its zoom counts. */
const TILE_SIZE = 512;
/** So near to an edge a place counts as outside. */
const EDGE_MARGIN = 0.02;

/** Where the map has come to rest. */
export interface Viewport {
  center: LngLat;
  zoom: number;
  bounds: LngLatBounds;
}

/** Frames the points in what the padding leaves free. */
export function fitStop(points: readonly LatLng[], padding: EdgeInsets): CameraStop | null {
  const bounds = boundsOfPoints(points);
  if (!bounds) return null;
  const [west, south, east, north] = bounds;
  const corners = [
    { latitude: south, longitude: west },
    { latitude: north, longitude: east },
  ] as const;
  if (distanceBetween(...corners) >= CLOSE_SPAN_M) {
    // A box fits only a map that faces north, from above.
    return { bounds, padding, bearing: 0, pitch: 0, duration: CAMERA_MS, easing: "ease" };
  }
  const center: LngLat = [(west + east) / 2, (south + north) / 2];
  return { center, zoom: CLOSE_ZOOM, padding, duration: CAMERA_MS, easing: "ease" };
}

/** Whether the user is more than that many pixels from the middle. */
export function isAwayFrom(
  { center: [longitude, latitude], zoom }: Viewport,
  user: LatLng,
  px: number,
) {
  const worldM = 2 * Math.PI * EARTH_RADIUS_M * Math.cos(latitude * RAD_PER_DEG);
  const pixelM = worldM / (TILE_SIZE * 2 ** zoom);
  return distanceBetween({ latitude, longitude }, user) / pixelM > px;
}

/** Whether any point lies outside the part of the map that is left free. */
export function isAnyHidden(
  { bounds: [west, south, east, north] }: Viewport,
  points: readonly LatLng[],
  free: Required<EdgeInsets>,
  size: { width: number; height: number },
): boolean {
  const lngSpan = (((east - west) % 360) + 360) % 360 || 360;
  return points.some(({ latitude, longitude }) => {
    const fromTop = (north - latitude) / (north - south);
    const fromLeft = ((((longitude - west) % 360) + 360) % 360) / lngSpan;
    return (
      fromTop < free.top / size.height + EDGE_MARGIN ||
      1 - fromTop < free.bottom / size.height + EDGE_MARGIN ||
      fromLeft < free.left / size.width + EDGE_MARGIN ||
      1 - fromLeft < free.right / size.width + EDGE_MARGIN
    );
  });
}
