import { distanceBetween, EARTH_RADIUS_M, RAD_PER_DEG } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { boundsOfPoints } from "@/map/camera/frames";
import type { CameraStop, EdgeInsets, LngLat, LngLatBounds } from "@/platform/map/types";

export const SEARCH_USER_ZOOM = 13.5;
const SEARCH_CLOSE_ZOOM = 16;
/** Diagonal below which places are centred at `SEARCH_CLOSE_ZOOM` instead of filling the map. */
const SEARCH_CLOSE_SPAN_M = 150;
export const SEARCH_CAMERA_MS = 600;
/** Width of the world at zoom 0, in px. */
const SEARCH_TILE_SIZE = 512;
/** Share of the map at each edge that counts as hidden. */
const SEARCH_EDGE_MARGIN = 0.02;

/** The part of the world that the map shows after a movement. */
export interface Viewport {
  center: LngLat;
  zoom: number;
  bounds: LngLatBounds;
}

/** The camera position that frames the points within the padding. */
export function fitStop(points: readonly LatLng[], padding: EdgeInsets): CameraStop | null {
  const bounds = boundsOfPoints(points);
  if (!bounds) return null;
  const [west, south, east, north] = bounds;
  const corners = [
    { latitude: south, longitude: west },
    { latitude: north, longitude: east },
  ] as const;
  if (distanceBetween(...corners) >= SEARCH_CLOSE_SPAN_M) {
    // Bounds are only framed exactly on a map that faces north without tilt.
    return { bounds, padding, bearing: 0, pitch: 0, duration: SEARCH_CAMERA_MS, easing: "ease" };
  }
  const center: LngLat = [(west + east) / 2, (south + north) / 2];
  return { center, zoom: SEARCH_CLOSE_ZOOM, padding, duration: SEARCH_CAMERA_MS, easing: "ease" };
}

/** Whether the user is more than `px` pixels from the centre. */
export function isAwayFrom(
  { center: [longitude, latitude], zoom }: Viewport,
  user: LatLng,
  px: number,
) {
  const worldM = 2 * Math.PI * EARTH_RADIUS_M * Math.cos(latitude * RAD_PER_DEG);
  const pixelM = worldM / (SEARCH_TILE_SIZE * 2 ** zoom);
  return distanceBetween({ latitude, longitude }, user) / pixelM > px;
}

/** Whether any point lies outside the map, or under the bar or the sheet. */
export function isAnyHidden(
  { bounds: [west, south, east, north] }: Viewport,
  points: readonly LatLng[],
  covered: Required<EdgeInsets>,
  size: { width: number; height: number },
): boolean {
  const lngSpan = (((east - west) % 360) + 360) % 360 || 360;
  return points.some(({ latitude, longitude }) => {
    const fromTop = (north - latitude) / (north - south);
    const fromLeft = ((((longitude - west) % 360) + 360) % 360) / lngSpan;
    return (
      fromTop < covered.top / size.height + SEARCH_EDGE_MARGIN ||
      1 - fromTop < covered.bottom / size.height + SEARCH_EDGE_MARGIN ||
      fromLeft < covered.left / size.width + SEARCH_EDGE_MARGIN ||
      1 - fromLeft < covered.right / size.width + SEARCH_EDGE_MARGIN
    );
  });
}
