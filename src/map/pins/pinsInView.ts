import type { LatLng } from "@/geo/types";
import { projectFromCenter } from "@/map/projectFromCenter";
import type { MapCamera } from "@/map/trailMapView/types";

export interface ViewSize {
  width: number;
  height: number;
}

/** Pins this far outside of the viewport have views too, ready to be moved into it. */
const MARGIN_PX = 120;
/** The list is computed anew after the map has moved, zoomed or turned by this much. */
const MOVED_PX = 80;
const ZOOMED = 0.2;
const TURNED_DEG = 8;

/** Hysteresis: views come back at this share of the limit. */
const FEW = 2 / 3;

export function hasMovedOn(before: MapCamera | null, now: MapCamera, height: number): boolean {
  "worklet";
  if (!before) return true;
  const [longitude, latitude] = now.center;
  const { x, y } = projectFromCenter(before, { latitude, longitude }, height);
  return (
    Math.hypot(x, y) > MOVED_PX ||
    Math.abs(now.zoom - before.zoom) > ZOOMED ||
    Math.abs(now.bearing - before.bearing) > TURNED_DEG ||
    Math.abs(now.pitch - before.pitch) > TURNED_DEG
  );
}

/** The places to draw as views; null when there are too many. */
export function pinViews<Place extends LatLng>(
  pins: readonly Place[],
  camera: MapCamera,
  { width, height }: ViewSize,
  { most, wereDots }: { most: number; wereDots: boolean },
): Place[] | null {
  const near: Place[] = [];
  let seen = 0;
  for (const pin of pins) {
    const { x, y } = projectFromCenter(camera, pin, height);
    const outside = Math.max(Math.abs(x) - width / 2, Math.abs(y) - height / 2);
    if (outside <= MARGIN_PX) near.push(pin);
    if (outside <= 0) seen++;
  }
  return seen > (wereDots ? most * FEW : most) ? null : near;
}
