import { useMemo } from "react";
import type { LatLng } from "@/geo/types";
import { useLanguage } from "@/i18n";
import { MIN_QUERY_LENGTH } from "@/search/query/createSearch";
import { useAppStore } from "@/store/appStore";
import type { Pin } from "@/store/types";
import { favoritePins, matchPins } from "./ownPins";

const NONE: readonly Pin[] = [];

/** What the search offers of the user's own pins, as far as developers have switched it on. */
export function useOwnPins(text: string, locate: () => LatLng | null) {
  const language = useLanguage();
  const pins = useAppStore((state) => state.pins);
  const mode = useAppStore((state) => state.searchSortMode);
  const hasMatches = useAppStore((state) => state.devSearchPins);
  const hasFavorites = useAppStore((state) => state.devSearchFavorites);
  const query = text.trim();
  const matches = useMemo(
    () =>
      hasMatches && query.length >= MIN_QUERY_LENGTH
        ? matchPins(pins, query, { mode, from: locate(), language })
        : NONE,
    [hasMatches, pins, query, mode, locate, language],
  );
  const favorites = useMemo(
    () => (hasFavorites ? favoritePins(pins, language) : NONE),
    [hasFavorites, pins, language],
  );
  return { pins, matches, favorites };
}
