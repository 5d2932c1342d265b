import type { LatLng } from "@/geo/types";
import { projectFromCenter } from "@/map/projectFromCenter";
import type { MapCamera, ViewSize } from "@/map/trailMapView/types";

/** Places this far outside the viewport have markers too, so that a short pan shows them at once. */
const MARGIN_PX = 120;
/** The list of markers is renewed after the camera has changed by one of these. */
const MOVE_PX = 80;
const ZOOM_CHANGE = 0.2;
const TURN_DEG = 8;
/** Hysteresis: markers return at this share of the maximum. */
const RETURN_SHARE = 2 / 3;

export function hasCameraMoved(before: MapCamera | null, now: MapCamera, height: number): boolean {
  "worklet";
  if (!before) return true;
  const [longitude, latitude] = now.center;
  const { x, y } = projectFromCenter(before, { latitude, longitude }, height);
  return (
    Math.hypot(x, y) > MOVE_PX ||
    Math.abs(now.zoom - before.zoom) > ZOOM_CHANGE ||
    Math.abs(now.bearing - before.bearing) > TURN_DEG ||
    Math.abs(now.pitch - before.pitch) > TURN_DEG
  );
}

/** The places that get markers; null when more than the maximum are in view. */
export function markersInView<Place extends LatLng>(
  places: readonly Place[],
  camera: MapCamera,
  { width, height }: ViewSize,
  { max, wasOverMax }: { max: number; wasOverMax: boolean },
): Place[] | null {
  const near: Place[] = [];
  let visibleCount = 0;
  for (const place of places) {
    const { x, y } = projectFromCenter(camera, place, height);
    const outsidePx = Math.max(Math.abs(x) - width / 2, Math.abs(y) - height / 2);
    if (outsidePx <= MARGIN_PX) near.push(place);
    if (outsidePx <= 0) visibleCount++;
  }
  return visibleCount > (wasOverMax ? max * RETURN_SHARE : max) ? null : near;
}
