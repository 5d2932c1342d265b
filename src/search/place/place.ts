import type { LatLng } from "@/geo/types";
import type { FoundPlace } from "@/search/service/placeSearch";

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
