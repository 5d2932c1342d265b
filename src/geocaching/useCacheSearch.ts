import { useEffect, useRef, useState } from "react";
import { useStore } from "zustand";
import type { LatLng } from "@/geo/types";
import { useAppStore } from "@/store/appStore";
import { queryAround } from "./form/queryAround";
import { isElsewhere } from "./map/isElsewhere";
import type { Ring } from "./map/ring";
import type { Geocache } from "./model/geocache";
import { MAX_RADIUS_KM } from "./model/radius";
import { createCacheSearch, type GeocacheQuery } from "./query/createCacheSearch";
import { hasConfiguredProvider, maxSearchRadiusKm } from "./service/providers";
import { forgetAll } from "./service/resultCache";

/** Radius shown around a single cache. */
const FOCUS_RADIUS_M = 400;

const ringOf = ({ center, radiusKm }: GeocacheQuery): Ring => ({
  center,
  radiusM: radiusKm * 1000,
});

/** The search with the state of its map. */
export function useCacheSearch() {
  const [search] = useState(createCacheSearch);
  useEffect(
    () => () => {
      search.stop();
      forgetAll();
    },
    [search],
  );
  const found = useStore(search.store);
  const { query } = found;
  const radiusCapKm = maxSearchRadiusKm() || MAX_RADIUS_KM;
  const [frame, setFrame] = useState<Ring | null>(null);
  const [focus, setFocus] = useState<Geocache | null>(null);
  const [isAway, setAway] = useState(false);
  const mapCenter = useRef<LatLng | null>(null);

  /** False if a newer search replaced it. */
  const find = async (center: LatLng): Promise<boolean> => {
    const next = queryAround(center, useAppStore.getState().geocacheSearch, radiusCapKm);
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
    offersSearch: hasConfiguredProvider() && (query === null || isAway),
  };
}
