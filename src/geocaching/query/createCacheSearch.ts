import { createStore } from "zustand/vanilla";
import type { Geocache } from "@/geocaching/model/geocache";
import { errorKindOf, type GeocacheErrorKind } from "@/geocaching/model/GeocacheError";
import { type GeocacheQuery, searchNearby } from "@/geocaching/service/listings";
import { GEOCACHE_NODES, type ListingNode } from "@/platform/listingNodes";
import { mergeListings } from "./mergeListings";

export interface CacheSearchState {
  /** The query of the shown caches. */
  query: GeocacheQuery | null;
  caches: readonly Geocache[];
  hasMore: boolean;
  /** A running request for a new search or for more results. */
  pending: "search" | "more" | null;
  /** Error of the last search or of loading more. */
  error: GeocacheErrorKind | null;
  /** Nodes that failed while others answered. */
  missing: readonly ListingNode[];
}

/** State of a search over several pages. */
interface Progress {
  query: GeocacheQuery;
  /** By uid: pages of a node may overlap. */
  listings: Map<string, Geocache>;
  /** Next offset of each node that has more results. */
  open: Map<ListingNode, number>;
}

/** Searches all nodes in parallel; a new search replaces the running one. */
export function createCacheSearch() {
  const store = createStore<CacheSearchState>(() => ({
    query: null,
    caches: [],
    hasMore: false,
    pending: null,
    error: null,
    missing: [],
  }));
  let request: AbortController | null = null;
  let shown: Progress | null = null;

  function stop() {
    request?.abort();
    request = null;
  }

  function show(progress: Progress) {
    shown = progress;
    const caches = mergeListings([...progress.listings.values()]);
    store.setState({ query: progress.query, caches, hasMore: progress.open.size > 0 });
  }

  /** Requests the next page of every node that has more; results are shown as they arrive. */
  function advance(progress: Progress, pending: "search" | "more"): Promise<boolean> {
    stop();
    request = new AbortController();
    const { signal } = request;
    store.setState({ pending });
    const failures: { node: ListingNode; error: unknown }[] = [];

    async function ask(node: ListingNode, offset: number, onFound: () => void) {
      try {
        const { caches, next } = await searchNearby(node, progress.query, offset, signal);
        if (signal.aborted) return;
        for (const cache of caches) progress.listings.set(cache.uid, cache);
        if (next === null) progress.open.delete(node);
        else progress.open.set(node, next);
        show(progress);
        if (caches.length === 0) return;
        store.setState({ pending: "more" });
        onFound();
      } catch (error) {
        // Its offset stays, for a retry.
        failures.push({ node, error });
      }
    }
    async function askAll(onFound: () => void): Promise<boolean> {
      await Promise.all([...progress.open].map(([node, offset]) => ask(node, offset, onFound)));
      if (signal.aborted) return false;
      for (const { error } of failures) console.warn("[geocache]", String(error));
      const isLost = failures.length === GEOCACHE_NODES.length;
      store.setState({
        pending: null,
        error: isLost ? errorKindOf(failures[0]!.error) : null,
        missing: isLost ? [] : failures.map(({ node }) => node),
      });
      return true;
    }
    return new Promise((resolve, reject) => {
      askAll(() => resolve(true)).then(resolve, reject);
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
      store.setState({ error: null, missing: [] });
      const open = new Map(GEOCACHE_NODES.map((node) => [node, 0]));
      return advance({ query, listings: new Map(), open }, "search");
    },

    /** Loads the next pages of the shown search. */
    loadMore(): void {
      if (shown) void advance(shown, "more");
    },
  };
}
