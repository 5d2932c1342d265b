import { useEffect, useState } from "react";
import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { listed } from "@/i18n/listed";
import { onReconnect } from "@/platform/connection";
import { addressAt } from "@/platform/geocoder";
import type { PlaceAddress } from "@/platform/geocoder/types";

/** A place with its region or country: "Bergen, Vestland". */
export function formatPlaceName(address: PlaceAddress): string | null {
  const { city, district, subregion, region, country } = address;
  const place = city || district || subregion || region;
  if (!place) return country || null;
  return listed([place, [region, country].find((name) => name && name !== place)]);
}

/** A known name is reused within this distance. */
const SAME_PLACE_M = 1500;

let known: { place: LatLng; name: string } | null = null;

/** Name from the geocoder, or the known one nearby; null without one. */
async function nameOf(place: LatLng): Promise<string | null> {
  if (known && distanceBetween(known.place, place) < SAME_PLACE_M) return known.name;
  const address = await addressAt(place.latitude, place.longitude).catch(() => null);
  const name = address && formatPlaceName(address);
  if (name) known = { place, name };
  return name;
}

/** The name of a place, such as its town. */
export function usePlaceName(place: LatLng | null): string | null {
  const [name, setName] = useState(known?.name ?? null);
  useEffect(() => {
    if (!place) return;
    let isCurrent = true;
    const look = () =>
      void nameOf(place).then((found) => {
        if (isCurrent) setName(found);
      });
    look();
    const stop = onReconnect(look);
    return () => {
      isCurrent = false;
      stop();
    };
  }, [place]);
  return name;
}
