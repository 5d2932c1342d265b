import { createStore } from "zustand/vanilla";
import type { Geocache } from "@/geocaching/model/geocache";
import { errorKindOf, type GeocacheErrorKind } from "@/geocaching/model/GeocacheError";
import { type GeocacheQuery, searchNearby } from "@/geocaching/service/listings";
import { GEOCACHE_NODES, type ListingNode } from "@/platform/listingNodes";
import { mergeListings } from "./mergeListings";

export interface CacheSearchState {
  /** The search that the caches come from. */
  query: GeocacheQuery | null;
  caches: readonly Geocache[];
  hasMore: boolean;
  /** What is awaited: anything at all, or more than there is. */
  pending: "search" | "more" | null;
  /** Why the last search or its continuation came to nothing. */
  error: GeocacheErrorKind | null;
  /** The nodes that were missing from it, while others answered. */
  missing: readonly ListingNode[];
}

/** A search as far as it has come. */
interface Progress {
  query: GeocacheQuery;
  /** By their ids: a node's pages may overlap when a new cache comes in between. */
  listings: Map<string, Geocache>;
  /** Where each node goes on; those that have given all they have are not among them. */
  open: Map<ListingNode, number>;
}

/** Looks for caches in all nodes at once; only the latest search is ever shown. */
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

  /** Asks every node that has more, and shows what each of them finds as soon as it answers. */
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
        // It stays open where it was, for the next attempt.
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
     * Begins anew; what was found before stays until there is something else. Resolves once there is
     * something to show or to say: false when a newer search has overtaken it.
     */
    find(query: GeocacheQuery): Promise<boolean> {
      store.setState({ error: null, missing: [] });
      const open = new Map(GEOCACHE_NODES.map((node) => [node, 0]));
      return advance({ query, listings: new Map(), open }, "search");
    },

    /** Goes on with the search that is shown, whatever the form says by now. */
    loadMore(): void {
      if (shown) void advance(shown, "more");
    },
  };
}
