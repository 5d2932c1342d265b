import { useMemo } from "react";
import { circleRing } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";

/** GeoJSON of a circle on the map; the same object until the circle changes. */
export function useCirclePolygon(center: LatLng, radiusM: number): GeoJSON.Polygon {
  const { latitude, longitude } = center;
  return useMemo(
    () => ({ type: "Polygon", coordinates: [circleRing(latitude, longitude, radiusM)] }),
    [latitude, longitude, radiusM],
  );
}
