import { StyleSheet, View } from "react-native";
import { distanceBetween } from "@/geo/geodesy";
import { spokenUnit } from "@/geo/spokenUnit";
import { type TextKey, useT } from "@/i18n";
import { useDisplayedLocation } from "@/location/useUserLocation";
import { HereRow } from "@/search/nearby/HereRow";
import type { Nearby } from "@/search/nearby/useNearby";
import type { Place } from "@/search/place/place";
import { PlaceSuggestionRow } from "@/search/place/PlaceSuggestionRow";
import type { SearchState } from "@/search/query/createSearch";
import { isNearbyShown } from "@/search/query/shownPlaces";
import type { SearchErrorKind } from "@/search/service/SearchError";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { StatusBanner } from "@/ui/status/StatusBanner";
import { Text } from "@/ui/text/Text";
import { useUnits } from "@/ui/useUnits";

const ERRORS: Record<SearchErrorKind, TextKey> = {
  network: "search.errorNetwork",
  auth: "search.errorAuth",
  rate: "search.errorRate",
  other: "search.errorGeneric",
};

interface Props {
  state: SearchState;
  places: readonly Place[];
  nearby: Nearby;
  onPress: (place: Place) => void;
}

/** What a search has come to. */
export function SearchResults({ state, places, nearby, onPress }: Props) {
  const t = useT();
  const { error, whole } = state;
  if (error) {
    const severity = error === "network" ? "info" : "warning";
    return <StatusBanner severity={severity} message={t(ERRORS[error])} />;
  }
  if (isNearbyShown(state)) return <HereRow nearby={nearby} onPress={onPress} />;
  if (places.length > 0) return <PlaceRows places={places} onPress={onPress} />;
  return whole?.isPending ? null : <NoMatches />;
}

function PlaceRows({ places, onPress }: Pick<Props, "places" | "onPress">) {
  const t = useT();
  const units = useUnits();
  const user = useDisplayedLocation();
  return places.map((place) => {
    const distance = user ? units.distanceParts(distanceBetween(user, place)) : undefined;
    const spoken = distance && `${distance.value} ${spokenUnit(t, distance.unit)}`;
    return (
      <PlaceSuggestionRow
        key={place.key}
        title={place.name}
        subtitle={place.address}
        distance={distance}
        accessibilityLabel={[place.name, spoken, place.address].filter(Boolean).join(", ")}
        onPress={() => onPress(place)}
      />
    );
  });
}

function NoMatches() {
  const t = useT();
  const colors = useM3Colors();
  return (
    <View style={styles.hint}>
      <FaIcon name="location-pin" size={28} color={colors.outline} />
      <Text role="status" style={[styles.hintText, { color: colors.onSurfaceVariant }]}>
        {t("search.noResults")}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  hint: {
    alignItems: "center",
    gap: 14,
    paddingTop: 24,
    paddingBottom: 16,
    paddingHorizontal: 32,
  },
  hintText: { fontFamily: Fonts.regular, fontSize: 15, textAlign: "center" },
});
