import { RAD_PER_DEG } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { MapCamera } from "./trailMapView/types";

/** The world's width at zoom 0. */
const WORLD_PX = 512;
/** The map's eye stands this many times the view's height above its centre. */
const EYE_HEIGHTS = 1.5;
/** Points near or behind the eye are as deep as this part of its distance. */
const LEAST_DEPTH = 0.05;

function mercatorY(latitude: number): number {
  "worklet";
  return 0.5 - Math.log(Math.tan(Math.PI / 4 + (latitude * RAD_PER_DEG) / 2)) / (2 * Math.PI);
}

/** Where a place is seen, in px right of and below the middle of the map. */
export function projectFromCenter(
  { center, zoom, bearing, pitch }: MapCamera,
  { latitude, longitude }: LatLng,
  viewHeight: number,
): { x: number; y: number } {
  "worklet";
  const worldPx = WORLD_PX * 2 ** zoom;
  let turns = (longitude - center[0]) / 360;
  turns -= Math.round(turns);
  const dx = turns * worldPx;
  const dy = (mercatorY(latitude) - mercatorY(center[1])) * worldPx;

  const turn = -bearing * RAD_PER_DEG;
  const x = dx * Math.cos(turn) - dy * Math.sin(turn);
  const y = dx * Math.sin(turn) + dy * Math.cos(turn);
  if (pitch === 0) return { x, y };

  const tilt = pitch * RAD_PER_DEG;
  const eye = EYE_HEIGHTS * viewHeight;
  const depth = Math.max(eye - y * Math.sin(tilt), eye * LEAST_DEPTH);
  return { x: (eye * x) / depth, y: (eye * y * Math.cos(tilt)) / depth };
}
