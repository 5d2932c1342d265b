import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { PlaceResult, PlaceSuggestion } from "@/search/service/appleMaps";
import type { AppStoreState } from "@/store/appStore";

/** A place in the list of results. */
export interface SearchResultEntry {
  title: string;
  /** Second line of the row; empty for a result without one. */
  subtitle: string;
  coordinate: LatLng;
  id?: string | undefined;
}

export interface SearchResultSet {
  /** In the service's order. */
  list: readonly SearchResultEntry[];
  /** The user's position at the time of the request. */
  from: LatLng | null;
}

/** Suggestions without a coordinate would only start another search, and are left out. */
export const suggestionEntries = (suggestions: readonly PlaceSuggestion[]): SearchResultEntry[] =>
  suggestions.flatMap(({ coordinate, ...suggestion }) =>
    coordinate ? { ...suggestion, coordinate } : [],
  );

export const placeEntries = (places: readonly PlaceResult[]): SearchResultEntry[] =>
  places.map(({ name, formattedAddress = "", coordinate, id }) => ({
    title: name,
    subtitle: formattedAddress,
    coordinate,
    id,
  }));

export type SearchSortMode = AppStoreState["searchSortMode"];

/** Largest number of places in the list, and of own pins above them. */
export const SEARCH_MAX_RESULTS = 15;

function nearestFirst({ list, from }: SearchResultSet): readonly SearchResultEntry[] {
  if (!from) return list;
  const distances = new Map(list.map((entry) => [entry, distanceBetween(from, entry.coordinate)]));
  return [...list].sort((a, b) => distances.get(a)! - distances.get(b)!);
}

/** The places in the order in which they are listed. */
export function orderResults(
  results: SearchResultSet,
  mode: SearchSortMode,
): readonly SearchResultEntry[] {
  const ordered = mode === "distance" ? nearestFirst(results) : results.list;
  return ordered.slice(0, SEARCH_MAX_RESULTS);
}
