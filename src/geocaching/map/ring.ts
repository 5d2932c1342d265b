import { circleRing } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";

/** A circle on the map. */
export interface Ring {
  center: LatLng;
  radiusM: number;
}

/** Points on the circle, to frame it. */
export function edgeOf({ center, radiusM }: Ring): LatLng[] {
  const edge = circleRing(center.latitude, center.longitude, radiusM, 32);
  return edge.map(([longitude, latitude]) => ({ latitude, longitude }));
}
