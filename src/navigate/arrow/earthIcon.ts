import type { LatLng } from "@/geo/types";

/** The globe, turned to the part of the world where a place lies. */
export function getRegionEarthIcon({ latitude, longitude }: LatLng) {
  if (longitude < -25) return "earth-americas";
  if (longitude >= 100 && latitude < -10) return "earth-oceania";
  if (longitude < 45 && latitude > 35) return "earth-europe";
  return longitude < 55 && latitude <= 35 ? "earth-africa" : "earth-asia";
}
