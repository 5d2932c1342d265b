/*
 * Reads the pins and search settings from the app store and derives two lists: the pins that match
 * the query, and the favourites. Each list is memoised on its own inputs and is empty while its
 * setting is off.
 */
import { useMemo } from "react";
import type { LatLng } from "@/geo/types";
import { useLanguage } from "@/i18n";
import { SEARCH_MIN_QUERY_LENGTH } from "@/search/query/createSearch";
import { useAppStore } from "@/store/appStore";
import type { Pin } from "@/store/types";
import { favoritePins, matchPins } from "./ownPins";

/**
 * One shared array, so that a list that is off keeps its identity between renders.
 */
const NO_PINS: readonly Pin[] = [];

/** Matching and favourite pins, if the developer settings show them in the search. */
export function useOwnPins(query: string, locate: () => LatLng | null) {
  const language = useLanguage();
  const pins = useAppStore((state) => state.pins);
  const mode = useAppStore((state) => state.searchSortMode);
  const hasMatches = useAppStore((state) => state.devSearchPins);
  const hasFavorites = useAppStore((state) => state.devSearchFavorites);
  const trimmed = query.trim();
  // `locate` is called only when a dependency changes, so moving alone doesn't sort the pins
  // again. It has to be a stable function, or the pins are matched on each render.
  const matches = useMemo(
    () =>
      hasMatches && trimmed.length >= SEARCH_MIN_QUERY_LENGTH
        ? matchPins(pins, trimmed, { mode, from: locate(), language })
        : NO_PINS,
    [hasMatches, pins, trimmed, mode, locate, language],
  );
  const favorites = useMemo(
    () => (hasFavorites ? favoritePins(pins, language) : NO_PINS),
    [hasFavorites, pins, language],
  );
  return { pins, matches, favorites };
}
