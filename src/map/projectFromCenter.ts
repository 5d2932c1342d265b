import { RAD_PER_DEG } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { MapCamera } from "./trailMapView/types";

/** Width of the world at zoom 0, in px. */
const MAP_TILE_SIZE = 512;
/** Distance of the camera from the map's centre, in view heights. */
const CAMERA_DISTANCE_RATIO = 1.5;
/** Minimum depth of a point as a share of that distance, for points near or behind the camera. */
const MIN_DEPTH_RATIO = 0.05;

function mercatorY(latitude: number): number {
  "worklet";
  return 0.5 - Math.log(Math.tan(Math.PI / 4 + (latitude * RAD_PER_DEG) / 2)) / (2 * Math.PI);
}

/** Position of a place in the view, in px to the right of and below its centre. */
export function projectFromCenter(
  { center, zoom, bearing, pitch }: MapCamera,
  { latitude, longitude }: LatLng,
  viewHeight: number,
): { x: number; y: number } {
  "worklet";
  const worldSize = MAP_TILE_SIZE * 2 ** zoom;
  let turns = (longitude - center[0]) / 360;
  turns -= Math.round(turns);
  const dx = turns * worldSize;
  const dy = (mercatorY(latitude) - mercatorY(center[1])) * worldSize;

  const rotation = -bearing * RAD_PER_DEG;
  const x = dx * Math.cos(rotation) - dy * Math.sin(rotation);
  const y = dx * Math.sin(rotation) + dy * Math.cos(rotation);
  if (pitch === 0) return { x, y };

  const tilt = pitch * RAD_PER_DEG;
  const cameraDistance = CAMERA_DISTANCE_RATIO * viewHeight;
  const depth = Math.max(cameraDistance - y * Math.sin(tilt), cameraDistance * MIN_DEPTH_RATIO);
  return { x: (cameraDistance * x) / depth, y: (cameraDistance * y * Math.cos(tilt)) / depth };
}
