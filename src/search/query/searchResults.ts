import { distanceBetween } from "@/geo/geodesy";
import type { AppStoreState } from "@/store/appStore";
import type { FoundPlace } from "@/search/service/placeSearch";
import type { SearchState } from "./createSearch";

export type SearchSortMode = AppStoreState["searchSortMode"];

const MOST_PLACES = 15;

/** The places as they are listed: the best first, or those nearest to where they were asked for. */
export function shownPlaces(
  { places, from }: Pick<SearchState, "places" | "from">,
  mode: SearchSortMode,
): readonly FoundPlace[] {
  if (mode !== "distance" || !from) return places.slice(0, MOST_PLACES);
  const awayM = new Map(places.map((place) => [place, distanceBetween(from, place.coordinate)]));
  return places.toSorted((a, b) => awayM.get(a)! - awayM.get(b)!).slice(0, MOST_PLACES);
}

/** Nobody is looking for anything: what there is to show is where the user stands. */
export const isNearbyShown = ({ whole, hasSuggestions }: SearchState) =>
  whole === null && !hasSuggestions;
