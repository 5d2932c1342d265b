import { createStore } from "zustand/vanilla";
import type { LatLng } from "@/geo/types";
import { type FoundPlace, searchAutocomplete, searchPlaces } from "@/search/service/placeSearch";
import { SearchError, type SearchErrorKind } from "@/search/service/SearchError";

export const MIN_QUERY_LENGTH = 2;
/** Typing rests this long before places are asked for. */
const TYPING_PAUSE_MS = 300;

export interface SearchState {
  /** As it stands in the field. */
  text: string;
  /** In the service's order. */
  places: readonly FoundPlace[];
  /** Where the user was when they were asked for. */
  from: LatLng | null;
  error: SearchErrorKind | null;
  /** The last search of a whole text, while what it found is shown or awaited. */
  whole: { query: string; isPending: boolean } | null;
  /** The places are suggestions for what has been typed so far. */
  hasSuggestions: boolean;
  isSuggesting: boolean;
}

const EMPTY: SearchState = {
  text: "",
  places: [],
  from: null,
  error: null,
  whole: null,
  hasSuggestions: false,
  isSuggesting: false,
};

const kindOf = (error: unknown): SearchErrorKind =>
  error instanceof SearchError ? error.kind : "other";

/**
 * Looks for places while somebody types; only the answer to the latest question is ever shown. What is
 * near to where `locate` has the user at that moment comes first.
 */
export function createSearch(locate: () => LatLng | null) {
  const store = createStore<SearchState>(() => EMPTY);
  let request: AbortController | null = null;
  let pause: ReturnType<typeof setTimeout> | undefined;

  function stop() {
    clearTimeout(pause);
    request?.abort();
    request = null;
  }

  function begin(): AbortSignal {
    stop();
    request = new AbortController();
    return request.signal;
  }

  async function suggest(query: string) {
    const signal = begin();
    const { whole } = store.getState();
    store.setState({ isSuggesting: true, whole: whole?.isPending ? null : whole });
    const from = locate();
    try {
      const places = await searchAutocomplete(query, from, signal);
      if (signal.aborted) return;
      const { text } = store.getState();
      store.setState({ ...EMPTY, text, places, from, hasSuggestions: places.length > 0 });
    } catch (error) {
      if (!signal.aborted) store.setState({ isSuggesting: false, error: kindOf(error) });
    }
  }

  return {
    store,
    stop,

    edit(text: string) {
      const before = store.getState();
      const query = text.trim();
      // A search that failed hasn't found out that there is nothing.
      const hasFailed = before.error !== null && before.places.length === 0;
      store.setState({ text, error: null, whole: hasFailed ? null : before.whole });
      if (query === before.text.trim()) return;
      clearTimeout(pause);
      if (query === "") {
        stop();
        store.setState({ ...EMPTY, text });
      } else if (query.length >= MIN_QUERY_LENGTH) {
        pause = setTimeout(() => {
          // A letter that was typed and taken back leaves the results of the whole search.
          if (store.getState().whole?.query !== query) void suggest(query);
        }, TYPING_PAUSE_MS);
      } else if (before.hasSuggestions || before.isSuggesting) {
        stop();
        const places = before.hasSuggestions ? [] : before.places;
        store.setState({ places, hasSuggestions: false, isSuggesting: false });
      }
    },

    /** Searches for the whole text. Null when nothing was found out, or something newer was asked. */
    async submit(): Promise<readonly FoundPlace[] | null> {
      const { text, whole } = store.getState();
      const query = text.trim();
      const isUnderWay = whole?.isPending && whole.query === query;
      if (query.length < MIN_QUERY_LENGTH || isUnderWay) return null;
      const signal = begin();
      const from = locate();
      store.setState({ ...EMPTY, text, whole: { query, isPending: true } });
      try {
        const places = await searchPlaces(query, from, signal);
        if (signal.aborted) return null;
        store.setState({ places, from, whole: { query, isPending: false } });
        return places;
      } catch (error) {
        if (signal.aborted) return null;
        store.setState({ error: kindOf(error), whole: { query, isPending: false } });
        return null;
      }
    },
  };
}

export type Search = ReturnType<typeof createSearch>;
