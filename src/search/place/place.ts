import { placeTargetId } from "@/directions/navRoute";
import type { LatLng } from "@/geo/types";
import { getIconDef } from "@/marks/icons";
import type { SearchResultEntry } from "@/search/query/searchResults";
import type { Pin } from "@/store/types";
import type { GlyphName } from "@/ui/icons/FaIcon";

/** Key of the user's own place. */
export const HERE_KEY = "here";

/** A place that can be selected in the list or on the map. */
export interface Place extends LatLng {
  /** Unique among the listed places. */
  key: string;
  name: string;
  /** Empty for a place without an address. */
  address: string;
  /** Own pins only, like `pinIcon`. */
  pinId?: string;
  pinIcon?: GlyphName;
}

export function toPlace(
  { id, title, subtitle, coordinate }: SearchResultEntry,
  index: number,
): Place {
  return { key: id ?? `${title}-${index}`, name: title, address: subtitle, ...coordinate };
}

export const pinKey = (pinId: string) => `pin-${pinId}`;

export const pinPlace = ({ id, name, latitude, longitude, category }: Pin): Place => ({
  key: pinKey(id),
  name,
  address: "",
  latitude,
  longitude,
  pinId: id,
  pinIcon: getIconDef(category).faName,
});

/** Whether the place is a pin that still exists. */
export const isPin = ({ pinId }: Place, pins: readonly Pin[]) =>
  pins.some(({ id }) => id === pinId);

/** The place's pin, or a record of the same shape for navigation and directions. */
export function toTarget({ pinId, name, latitude, longitude }: Place, pins: readonly Pin[]): Pin {
  return (
    pins.find(({ id }) => id === pinId) ?? {
      id: placeTargetId(latitude, longitude),
      name,
      latitude,
      longitude,
      category: "location-dot",
      photoUri: null,
      createdAt: Date.now(),
      unseen: false,
    }
  );
}

/** Parameters of "/navigate". */
export function targetParams({ id, name, latitude, longitude }: Pin): Record<string, string> {
  return id === placeTargetId(latitude, longitude)
    ? { placeLat: `${latitude}`, placeLng: `${longitude}`, placeName: name }
    : { pinId: id };
}
