import { StyleSheet, View } from "react-native";
import { type TextKey, useT } from "@/i18n";
import { HereRow } from "@/search/nearby/HereRow";
import type { Nearby } from "@/search/nearby/useNearby";
import { PinRows } from "@/search/pins/PinRows";
import type { Place } from "@/search/place/place";
import { PlaceRows } from "@/search/place/PlaceRows";
import type { SearchState } from "@/search/query/createSearch";
import type { SearchErrorKind } from "@/search/service/SearchError";
import type { Pin } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { StatusBanner } from "@/ui/status/StatusBanner";
import { Text } from "@/ui/text/Text";

const ERRORS: Record<SearchErrorKind, TextKey> = {
  network: "search.errorNetwork",
  auth: "search.errorAuth",
  rate: "search.errorRate",
  other: "search.errorGeneric",
};

interface Props {
  state: SearchState;
  /** The user's own, which are there without a network too. */
  pins: readonly Pin[];
  places: readonly Place[];
  isNearby: boolean;
  nearby: Nearby;
  onPress: (place: Place) => void;
}

/** What a search has come to. */
export function SearchResults({ pins, ...found }: Props) {
  const t = useT();
  const { error } = found.state;
  return (
    <>
      {error && (
        <StatusBanner
          severity={error === "network" ? "info" : "warning"}
          message={t(ERRORS[error])}
        />
      )}
      <PinRows pins={pins} onPress={found.onPress} />
      {!error && <FoundPlaces {...found} hasPins={pins.length > 0} />}
    </>
  );
}

function FoundPlaces({
  state: { whole },
  hasPins,
  places,
  isNearby,
  nearby,
  onPress,
}: Omit<Props, "pins"> & { hasPins: boolean }) {
  if (isNearby) return <HereRow nearby={nearby} onPress={onPress} />;
  if (places.length > 0) return <PlaceRows places={places} onPress={onPress} />;
  return hasPins || whole?.isPending ? null : <NoMatches />;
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
