import { useEffect, useState } from "react";
import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { addressAt } from "@/platform/geocoder";
import { formatPlaceName } from "./placeName";

/** Within so far of a place, its name holds. */
const SAME_PLACE_M = 1500;

let known: { place: LatLng; name: string } | null = null;

/** Asks the geocoder only for places that no known name covers; null when it knows none. */
export async function nameOf(place: LatLng): Promise<string | null> {
  if (known && distanceBetween(known.place, place) < SAME_PLACE_M) return known.name;
  const address = await addressAt(place.latitude, place.longitude).catch(() => null);
  const name = address && formatPlaceName(address);
  if (name) known = { place, name };
  return name;
}

const step = (degrees: number) => Math.round(degrees * 1000) / 1000;

/** What people call the place where the user is. */
export function usePlaceName(location: LatLng | null): string | null {
  const [name, setName] = useState(known?.name ?? null);
  const latitude = location && step(location.latitude);
  const longitude = location && step(location.longitude);
  useEffect(() => {
    if (latitude === null || longitude === null) return;
    let isCurrent = true;
    void nameOf({ latitude, longitude }).then((found) => {
      if (isCurrent) setName(found);
    });
    return () => {
      isCurrent = false;
    };
  }, [latitude, longitude]);
  return name;
}
