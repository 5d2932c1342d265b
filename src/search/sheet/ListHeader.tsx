/*
 * Chooses the title and extras of the sheet's header from the search state. Over the user's place
 * it shows the accuracy, over results a title and, where sorting makes sense, the sort toggle.
 * Both share one spinner.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { NearbyAccuracy } from "@/search/nearby/NearbyAccuracy";
import type { Nearby } from "@/search/nearby/useNearby";
import type { SearchState } from "@/search/query/createSearch";
import { useAppStore } from "@/store/appStore";
import { useM3Colors } from "@/theme/ThemeContext";
import { M3Spinner } from "@/ui/progress/M3Spinner";
import { SearchSheetHeader } from "./SearchSheetHeader";
import { SearchSortToggle } from "./SearchSortToggle";

interface Props {
  state: SearchState;
  isNearby: boolean;
  nearby: Nearby;
  /** Number of rows. */
  count: number;
}

/** Header of the sheet over the results, or over the user's place. */
export function ListHeader({ state, isNearby, nearby, count }: Props) {
  const t = useT();
  const { primary } = useM3Colors();
  const sortMode = useAppStore((store) => store.searchSortMode);
  const setSortMode = useAppStore((store) => store.setSearchSortMode);
  // Selects a boolean, so a new position doesn't render the header again unless it appears or
  // disappears.
  const hasPosition = useAppStore((store) => store.sharedUserLocation !== null);
  const { query, results, errorKind, fullSearch, isAutocompleting } = state;
  const spinner = (isAutocompleting || fullSearch?.isPending) && (
    <M3Spinner size={18} strokeWidth={2} color={primary} />
  );
  if (isNearby) {
    return (
      <SearchSheetHeader title={t("search.nearby")}>
        {nearby.here && <NearbyAccuracy errorM={nearby.here.errorM} />}
        {spinner}
      </SearchSheetHeader>
    );
  }
  // With matching pins the count is above zero even after an error, and the title then gives the
  // count.
  const hasFailed = errorKind !== null && count === 0;
  // A full search shows its own query, even while the field's text differs. Otherwise a failure
  // without rows shows the typed text, and the rest shows the number of results.
  const title = fullSearch?.query ?? (hasFailed ? query.trim() : t("search.results", { count }));
  return (
    <SearchSheetHeader title={title}>
      {spinner}
      {count >= 2 && (results.from || hasPosition) && (
        <View style={styles.end}>
          <SearchSortToggle value={sortMode} onChange={setSortMode} />
        </View>
      )}
    </SearchSheetHeader>
  );
}

/**
 * The automatic margin takes up the free space and pushes the toggle to the end of the row.
 */
const styles = StyleSheet.create({ end: { marginStart: "auto" } });
