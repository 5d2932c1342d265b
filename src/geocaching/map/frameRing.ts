import { circleRing } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";

const FRAME_RING_SEGMENTS = 32;

/** Points on a circle, for the map to show all of it. */
export function frameRing(center: LatLng, radiusM: number): LatLng[] {
  const ring = circleRing(center.latitude, center.longitude, radiusM, FRAME_RING_SEGMENTS);
  return ring.map(([lng, lat]) => ({ latitude: lat, longitude: lng }));
}
