import { placeTargetId } from "@/directions/navRoute";
import type { LatLng } from "@/geo/types";
import { getIconDef } from "@/marks/icons";
import type { FoundPlace } from "@/search/service/placeSearch";
import type { Pin } from "@/store/types";
import type { GlyphName } from "@/ui/icons/FaIcon";

/** Where the user stands, as a place like others. */
export const HERE_KEY = "here";

/** A place that somebody looks at. */
export interface Place extends LatLng {
  /** Tells it from the others on the map and in the list. */
  key: string;
  name: string;
  /** Empty where there is none. */
  address: string;
  /** One of the user's own pins. */
  pin?: { id: string; icon: GlyphName };
}

export function toPlace({ id, title, subtitle, coordinate }: FoundPlace, index: number): Place {
  return { key: id ?? `${title}-${index}`, name: title, address: subtitle, ...coordinate };
}

export const pinKey = (pinId: string) => `pin-${pinId}`;

export const pinPlace = ({ id, name, latitude, longitude, category }: Pin): Place => ({
  key: pinKey(id),
  name,
  address: "",
  latitude,
  longitude,
  pin: { id, icon: getIconDef(category).faName },
});

/** The pin that the place is, while there is one. */
export const pinOf = ({ pin }: Place, pins: readonly Pin[]): Pin | undefined =>
  pin && pins.find(({ id }) => id === pin.id);

/** Whatever the user is led to looks like a pin. */
export const toTarget = ({ name, latitude, longitude }: Place): Pin => ({
  id: placeTargetId(latitude, longitude),
  name,
  latitude,
  longitude,
  category: "location-dot",
  photoUri: null,
  createdAt: Date.now(),
  unseen: false,
});

/** How the guidance is told of a pin, or of a place that is none. */
export function targetParams({ id, name, latitude, longitude }: Pin): Record<string, string> {
  return id === placeTargetId(latitude, longitude)
    ? { placeLat: `${latitude}`, placeLng: `${longitude}`, placeName: name }
    : { pinId: id };
}
