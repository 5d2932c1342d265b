import type { PlaceAddress } from "@/platform/geocoder/types";

/** A place with what tells it from others of its name: "Bergen, Vestland". */
export function formatPlaceName(address: PlaceAddress): string | null {
  const { city, district, subregion, region, country } = address;
  const place = city || district || subregion || region;
  if (!place) return country || null;
  const qualifier = [region, country].find((name) => name && name !== place);
  return qualifier ? `${place}, ${qualifier}` : place;
}
