import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { NearbyAccuracy } from "@/search/nearby/NearbyAccuracy";
import type { Nearby } from "@/search/nearby/useNearby";
import type { SearchState } from "@/search/query/createSearch";
import { isNearbyShown } from "@/search/query/shownPlaces";
import { useAppStore } from "@/store/appStore";
import { useM3Colors } from "@/theme/ThemeContext";
import { M3Spinner } from "@/ui/progress/M3Spinner";
import { SearchSheetHeader } from "./SearchSheetHeader";
import { SearchSortToggle } from "./SearchSortToggle";

interface Props {
  state: SearchState;
  nearby: Nearby;
  /** Of the places that are listed. */
  count: number;
}

/** Over the places that were found, or where the user stands. */
export function ListHeader({ state, nearby, count }: Props) {
  const t = useT();
  const { primary } = useM3Colors();
  const sortMode = useAppStore((store) => store.searchSortMode);
  const setSortMode = useAppStore((store) => store.setSearchSortMode);
  const isLocated = useAppStore((store) => store.sharedUserLocation !== null);
  const { text, whole, isSuggesting, from, error } = state;
  const isBusy = isSuggesting || whole?.isPending;
  const spinner = isBusy && <M3Spinner size={18} strokeWidth={2} color={primary} />;
  if (isNearbyShown(state)) {
    return (
      <SearchSheetHeader title={t("search.nearby")}>
        {spinner || (nearby.here && <NearbyAccuracy errorM={nearby.here.errorM} />)}
      </SearchSheetHeader>
    );
  }
  // Nothing is listed below a failure.
  const title = whole?.query ?? (error ? text.trim() : t("search.results", { count }));
  return (
    <SearchSheetHeader title={title}>
      {spinner}
      {!error && count >= 2 && (from || isLocated) && (
        <View style={styles.end}>
          <SearchSortToggle value={sortMode} onChange={setSortMode} />
        </View>
      )}
    </SearchSheetHeader>
  );
}

const styles = StyleSheet.create({ end: { marginStart: "auto" } });
