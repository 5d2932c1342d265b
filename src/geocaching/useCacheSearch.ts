import { useEffect, useRef, useState } from "react";
import { useStore } from "zustand";
import type { LatLng } from "@/geo/types";
import { useAppStore } from "@/store/appStore";
import { useUnits } from "@/ui/useUnits";
import { queryAround } from "./form/queryAround";
import { isElsewhere } from "./map/isElsewhere";
import type { Ring } from "./map/ring";
import type { Geocache } from "./model/geocache";
import { createCacheSearch } from "./query/createCacheSearch";
import type { GeocacheQuery } from "./service/listings";

/** Radius shown around a single cache. */
const FOCUS_RADIUS_M = 400;

const ringOf = ({ center, radiusKm }: GeocacheQuery): Ring => ({
  center,
  radiusM: radiusKm * 1000,
});

/** The search with the state of its map. */
export function useCacheSearch() {
  const { system } = useUnits();
  const [search] = useState(createCacheSearch);
  useEffect(() => search.stop, [search]);
  const found = useStore(search.store);
  const { query } = found;
  const [frame, setFrame] = useState<Ring | null>(null);
  const [focus, setFocus] = useState<Geocache | null>(null);
  const [isAway, setAway] = useState(false);
  const mapCenter = useRef<LatLng | null>(null);

  /** False if a newer search replaced it. */
  const find = async (center: LatLng): Promise<boolean> => {
    const next = queryAround(center, useAppStore.getState().geocacheSearch, system);
    setFocus(null);
    setFrame(ringOf(next));
    const isCurrent = await search.find(next);
    const shown = search.store.getState().query;
    // After a failure the map still counts as moved away.
    if (isCurrent) setAway(shown !== null && isElsewhere(shown, null, mapCenter.current));
    return isCurrent;
  };
  return {
    ...found,
    find,
    loadMore: search.loadMore,
    searched: query && ringOf(query),
    /** Area to show on the map. */
    frame,
    frameSearched() {
      setFocus(null);
      setFrame(query && ringOf(query));
    },
    /** The cache opened with "Show on Map". */
    focus,
    frameCache(cache: Geocache) {
      setFocus(cache);
      setFrame({ center: cache, radiusM: FOCUS_RADIUS_M });
    },
    mapCenter,
    onCenterChange(center: LatLng) {
      mapCenter.current = center;
      if (query) setAway(isElsewhere(query, focus, center));
    },
    offersSearch: query === null || isAway,
  };
}
