import { placeTargetId } from "@/directions/navRoute";
import type { LatLng } from "@/geo/types";
import type { FoundPlace } from "@/search/service/placeSearch";
import type { Pin } from "@/store/types";

/** Where the user stands, as a place like others. */
export const HERE_KEY = "here";

/** A place that somebody looks at. */
export interface Place extends LatLng {
  /** Tells it from the others on the map and in the list. */
  key: string;
  name: string;
  /** Empty where there is none. */
  address: string;
}

export function toPlace({ id, title, subtitle, coordinate }: FoundPlace, index: number): Place {
  return { key: id ?? `${title}-${index}`, name: title, address: subtitle, ...coordinate };
}

type Named = Pick<Place, "name" | "latitude" | "longitude">;

/** How the guidance is told of a place that is no pin. */
export const placeParams = ({ name, latitude, longitude }: Named) => ({
  placeLat: `${latitude}`,
  placeLng: `${longitude}`,
  placeName: name,
});

/** Directions lead to what looks like a pin. */
export const toTarget = ({ name, latitude, longitude }: Named): Pin => ({
  id: placeTargetId(latitude, longitude),
  name,
  latitude,
  longitude,
  category: "location-dot",
  photoUri: null,
  createdAt: Date.now(),
  unseen: false,
});
