import { createStore } from "zustand/vanilla";
import type { LatLng } from "@/geo/types";
import type { Geocache } from "@/geocaching/model/geocache";
import {
  errorKindOf,
  type GeocacheError,
  type GeocacheErrorKind,
} from "@/geocaching/model/GeocacheError";
import type {
  GeocacheSearchOptions,
  GeocacheSearchResult,
} from "@/geocaching/model/GeocacheProvider";
import { dedupeCaches } from "@/geocaching/service/dedupeCaches";
import { remember } from "@/geocaching/service/resultCache";
import { searchNearby } from "@/geocaching/service/searchNearby";

export interface GeocacheQuery {
  center: LatLng;
  radiusKm: number;
  options: GeocacheSearchOptions;
}

export interface CacheSearchState {
  /** The query of the shown caches. */
  query: GeocacheQuery | null;
  caches: readonly Geocache[];
  /** Absent if there are no more results. */
  nextCursor?: string;
  /** A running request for a new search or for more results. */
  pending: "search" | "more" | null;
  /** Error of the last search or of loading more. */
  error: GeocacheErrorKind | null;
  /** Failures of some providers while others answered. */
  partialErrors: readonly GeocacheError[];
}

/** Runs the searches of a screen; a new search replaces the running one. */
export function createCacheSearch() {
  const store = createStore<CacheSearchState>(() => ({
    query: null,
    caches: [],
    pending: null,
    error: null,
    partialErrors: [],
  }));
  let request: AbortController | null = null;

  function stop() {
    request?.abort();
    request = null;
  }

  /** Shows results as they arrive. Resolves at the first ones, or when the search has ended. */
  function run(query: GeocacheQuery, shown: readonly Geocache[], cursor?: string) {
    stop();
    request = new AbortController();
    const { signal } = request;

    function show({ caches, nextCursor }: GeocacheSearchResult) {
      remember(caches);
      store.setState({ query, caches: dedupeCaches([...shown, ...caches]), nextCursor });
    }
    return new Promise<boolean>((resolve) => {
      const { center, radiusKm, options } = query;
      searchNearby(
        center.latitude,
        center.longitude,
        radiusKm,
        { ...options, cursor, signal },
        (soFar) => {
          if (signal.aborted) return;
          show(soFar);
          store.setState({ pending: "more" });
          resolve(true);
        },
      )
        .then(
          (result) => {
            if (signal.aborted) return;
            show(result);
            store.setState({ error: null, partialErrors: result.partialErrors ?? [] });
          },
          (error: unknown) => {
            if (signal.aborted) return;
            store.setState({ error: errorKindOf(error), partialErrors: [] });
          },
        )
        .finally(() => {
          if (!signal.aborted) store.setState({ pending: null });
          resolve(!signal.aborted);
        });
    });
  }

  return {
    store,
    stop,

    /**
     * Starts a new search; the old results stay until the first new ones. Resolves with false if a
     * newer search replaced it.
     */
    find(query: GeocacheQuery): Promise<boolean> {
      store.setState({ pending: "search", error: null, partialErrors: [] });
      return run(query, []);
    },

    /** Loads the next pages of the shown search. */
    loadMore(): void {
      const { query, caches, nextCursor } = store.getState();
      if (!query || !nextCursor) return;
      store.setState({ pending: "more" });
      void run(query, caches, nextCursor);
    },
  };
}
