/*
 * Ties one cache search to the life of a component and adds what its map needs: a focused cache
 * and whether the map has moved away from the searched area. `find` starts a search and
 * `onCenterChange` reports map moves; both update `isAway`, which decides when a new search is
 * offered.
 */
import { useEffect, useRef, useState } from "react";
import { useStore } from "zustand";
import type { LatLng } from "@/geo/types";
import { useAppStore } from "@/store/appStore";
import { queryAround } from "./form/queryAround";
import { isElsewhere } from "./map/isElsewhere";
import type { Geocache } from "./model/geocache";
import { MAX_RADIUS_KM } from "./model/radius";
import { createCacheSearch } from "./query/createCacheSearch";
import { hasConfiguredProvider, maxSearchRadiusKm } from "./service/providers";
import { forgetAll } from "./service/resultCache";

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
  /** The cache opened with "Show on Map". */
  const [focusPoint, setFocusPoint] = useState<Geocache | null>(null);
  const [isAway, setAway] = useState(false);
  // A ref, so that moving the map doesn't render by itself.
  const mapCenter = useRef<LatLng | null>(null);

  /** False if a newer search replaced it. */
  const find = async (center: LatLng): Promise<boolean> => {
    // The maximum is 0 without a provider, so the general limit applies.
    const radiusCapKm = maxSearchRadiusKm() || MAX_RADIUS_KM;
    setFocusPoint(null);
    const isCurrent = await search.find(
      queryAround(center, useAppStore.getState().geocacheSearch, radiusCapKm),
    );
    // Read from the store, as `query` still belongs to the render that created this `find`.
    const shown = search.store.getState().query;
    // After a failure the map still counts as moved away.
    if (isCurrent) setAway(shown !== null && isElsewhere(shown, null, mapCenter.current));
    return isCurrent;
  };
  return {
    ...found,
    find,
    loadMore: search.loadMore,
    focusPoint,
    setFocusPoint,
    mapCenter,
    onCenterChange(center: LatLng) {
      mapCenter.current = center;
      if (query) setAway(isElsewhere(query, focusPoint, center));
    },
    offersSearch: hasConfiguredProvider() && (query === null || isAway),
  };
}
