import { createStore } from "zustand/vanilla";
import type { LatLng } from "@/geo/types";
import { searchAutocomplete, searchPlaces } from "@/search/service/appleMaps";
import { AppleMapsError, type AppleMapsErrorKind } from "@/search/service/AppleMapsError";
import { placeEntries, type SearchResultSet, suggestionEntries } from "./searchResults";

/** Shortest text that is searched for. */
export const SEARCH_MIN_QUERY_LENGTH = 2;
const SEARCH_DEBOUNCE_MS = 300;

export interface SearchState {
  /** Text of the field, untrimmed. */
  query: string;
  results: SearchResultSet;
  /** Kind of the last failure. */
  errorKind: AppleMapsErrorKind | null;
  /** The last full search, as long as it is running or its results are shown. */
  fullSearch: { query: string; isPending: boolean } | null;
  /** The results are autocomplete suggestions. */
  hasSuggestions: boolean;
  isAutocompleting: boolean;
}

const EMPTY: SearchState = {
  query: "",
  results: { list: [], from: null },
  errorKind: null,
  fullSearch: null,
  hasSuggestions: false,
  isAutocompleting: false,
};

const errorKindOf = (error: unknown): AppleMapsErrorKind =>
  error instanceof AppleMapsError ? error.kind : "other";

/** Whether the sheet shows the user's own place instead of results. */
export const isNearbyView = ({ fullSearch, hasSuggestions }: SearchState) =>
  fullSearch === null && !hasSuggestions;

/**
 * The state of a place search: autocomplete while the user types, and full searches. Each request
 * cancels the one before. `locate` gives the position near which places are preferred.
 */
export function createSearch(locate: () => LatLng | null) {
  const store = createStore<SearchState>(() => EMPTY);
  let request: AbortController | null = null;
  let debounce: ReturnType<typeof setTimeout> | undefined;

  function stop() {
    clearTimeout(debounce);
    request?.abort();
    request = null;
  }

  function startRequest(): AbortSignal {
    stop();
    request = new AbortController();
    return request.signal;
  }

  /** With `keepsResults`, the old results stay on the screen until there are new ones, also after a failure. */
  async function autocomplete(trimmed: string, keepsResults = false) {
    const signal = startRequest();
    const { fullSearch } = store.getState();
    if (!keepsResults) {
      store.setState({
        isAutocompleting: true,
        fullSearch: fullSearch?.isPending ? null : fullSearch,
      });
    }
    const from = locate();
    try {
      const list = suggestionEntries(await searchAutocomplete(trimmed, from, signal));
      if (signal.aborted) return;
      const { query } = store.getState();
      const hasSuggestions = list.length > 0;
      store.setState({ ...EMPTY, query, results: { list, from }, hasSuggestions });
    } catch (error) {
      if (signal.aborted || keepsResults) return;
      store.setState({ isAutocompleting: false, errorKind: errorKindOf(error) });
    }
  }

  async function requestPlaces(trimmed: string, keepsResults = false): Promise<boolean> {
    const signal = startRequest();
    const { query } = store.getState();
    const from = locate();
    if (!keepsResults) {
      store.setState({ ...EMPTY, query, fullSearch: { query: trimmed, isPending: true } });
    }
    const done = { query: trimmed, isPending: false };
    try {
      const list = placeEntries(await searchPlaces(trimmed, from, signal));
      if (signal.aborted) return false;
      store.setState({ results: { list, from }, fullSearch: done });
      return true;
    } catch (error) {
      if (signal.aborted || keepsResults) return false;
      store.setState({ errorKind: errorKindOf(error), fullSearch: done });
      return false;
    }
  }

  function onDebounced(trimmed: string) {
    const { fullSearch, isAutocompleting } = store.getState();
    if (fullSearch?.query !== trimmed) return void autocomplete(trimmed);
    // The text is again that of the full search, whose results stay.
    if (!isAutocompleting) return;
    stop();
    store.setState({ isAutocompleting: false });
  }

  return {
    store,
    stop,

    /** Takes the text of the field. */
    updateQuery(query: string) {
      const before = store.getState();
      const trimmed = query.trim();
      // Without this, a failed search would look like one without matches.
      const hasFailed = before.errorKind !== null && before.results.list.length === 0;
      const fullSearch = hasFailed ? null : before.fullSearch;
      store.setState({ query, errorKind: null, fullSearch });
      if (trimmed === before.query.trim()) return;
      clearTimeout(debounce);
      if (trimmed === "") {
        stop();
        store.setState({ ...EMPTY, query });
      } else if (trimmed.length >= SEARCH_MIN_QUERY_LENGTH) {
        debounce = setTimeout(onDebounced, SEARCH_DEBOUNCE_MS, trimmed);
      } else if (before.hasSuggestions || before.isAutocompleting) {
        stop();
        const results = before.hasSuggestions ? EMPTY.results : before.results;
        store.setState({ results, hasSuggestions: false, isAutocompleting: false });
      }
    },

    /** Resolves with whether there are new results; they can be none. */
    async runFullSearch(trimmed: string): Promise<boolean> {
      const { fullSearch } = store.getState();
      const isRunning = fullSearch?.isPending && fullSearch.query === trimmed;
      if (trimmed.length < SEARCH_MIN_QUERY_LENGTH || isRunning) return false;
      return requestPlaces(trimmed);
    },

    /**
     * Repeats a request that has no reply, or was sent without the position that is known now. Resolves like
     * `runFullSearch`.
     */
    async retry(): Promise<boolean> {
      const { query, results, errorKind, fullSearch, isAutocompleting } = store.getState();
      const hasNoReply = isAutocompleting || fullSearch?.isPending || errorKind === "network";
      const isFromNowhere = errorKind === null && results.from === null && locate() !== null;
      const trimmed = query.trim();
      if (!hasNoReply && !isFromNowhere) return false;
      if (fullSearch?.query === trimmed) return requestPlaces(trimmed, !hasNoReply);
      if (trimmed.length >= SEARCH_MIN_QUERY_LENGTH) await autocomplete(trimmed, !hasNoReply);
      return false;
    },
  };
}

export type Search = ReturnType<typeof createSearch>;
