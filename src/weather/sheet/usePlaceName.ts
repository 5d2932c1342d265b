import { useEffect, useState } from "react";
import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { listed } from "@/i18n/listed";
import { onReconnect } from "@/platform/connection";
import { addressAt } from "@/platform/geocoder";
import type { PlaceAddress } from "@/platform/geocoder/types";
import { useRoundedLocation } from "./useRoundedLocation";

/** A place with its region or country: "Bergen, Vestland". */
export function formatPlaceName(address: PlaceAddress): string | null {
  const { city, district, subregion, region, country } = address;
  const place = city || district || subregion || region;
  if (!place) return country || null;
  return listed([place, [region, country].find((name) => name && name !== place)]);
}

/** Within this distance the cached name is reused. */
const CACHE_RADIUS_M = 1500;
let cached: { place: LatLng; name: string } | null = null;

/** Null if the geocoder fails or finds no name. */
async function nameOf(place: LatLng): Promise<string | null> {
  if (cached && distanceBetween(cached.place, place) < CACHE_RADIUS_M) return cached.name;
  const address = await addressAt(place.latitude, place.longitude).catch(() => null);
  const name = address && formatPlaceName(address);
  if (name) cached = { place, name };
  return name;
}

/** The name of the user's place, such as the town. */
export function usePlaceName(enabled: boolean): string | null {
  const place = useRoundedLocation();
  const [name, setName] = useState(enabled && cached ? cached.name : null);
  useEffect(() => {
    if (!enabled || !place) return;
    let isCurrent = true;
    const look = () =>
      void nameOf(place).then((found) => {
        if (isCurrent) setName(found);
      });
    look();
    const stopListening = onReconnect(look);
    return () => {
      isCurrent = false;
      stopListening();
    };
  }, [enabled, place]);
  return name;
}
