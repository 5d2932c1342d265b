import { circleRing } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";

/** A round piece of the Earth. */
export interface Ring {
  center: LatLng;
  radiusM: number;
}

/** Enough of its edge to frame it. */
export function edgeOf({ center, radiusM }: Ring): LatLng[] {
  const edge = circleRing(center.latitude, center.longitude, radiusM, 32);
  return edge.map(([longitude, latitude]) => ({ latitude, longitude }));
}
