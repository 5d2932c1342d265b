/*
 * Lists what a search found below its header. An error banner comes first if there is one, then
 * the user's matching pins, which don't depend on the service. Places follows only without an
 * error and picks between the user's place, the found places and a hint that nothing was found.
 */
import { StyleSheet, View } from "react-native";
import { type TextKey, useT } from "@/i18n";
import { HereRow } from "@/search/nearby/HereRow";
import type { Nearby } from "@/search/nearby/useNearby";
import { PinRows } from "@/search/pins/PinRows";
import type { Place } from "@/search/place/place";
import { PlaceRows } from "@/search/place/PlaceRows";
import type { SearchState } from "@/search/query/createSearch";
import type { AppleMapsErrorKind } from "@/search/service/AppleMapsError";
import type { Pin } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { StatusBanner } from "@/ui/status/StatusBanner";
import { Text } from "@/ui/text/Text";

/**
 * The Record type makes the compiler demand a text for each new error kind.
 */
const ERROR_TEXTS: Record<AppleMapsErrorKind, TextKey> = {
  network: "search.errorNetwork",
  auth: "search.errorAuth",
  rate: "search.errorRate",
  other: "search.errorGeneric",
};

interface Props {
  state: SearchState;
  /** Own pins that match, also after an error. */
  pins: readonly Pin[];
  places: readonly Place[];
  isNearby: boolean;
  nearby: Nearby;
  onPress: (place: Place) => void;
}

/** The results of a search, an error, or the user's place. */
export function SearchResults({ pins, ...rest }: Props) {
  const t = useT();
  // Decides both the banner and whether Places is rendered, so an error never stands next to the
  // hint for no results.
  const { errorKind } = rest.state;
  return (
    <>
      {errorKind && (
        <StatusBanner
          severity={errorKind === "network" ? "info" : "warning"}
          message={t(ERROR_TEXTS[errorKind])}
        />
      )}
      <PinRows pins={pins} onPress={rest.onPress} />
      {!errorKind && <Places {...rest} hasPins={pins.length > 0} />}
    </>
  );
}

/**
 * Renders one of three contents or nothing. The order of the checks matters: the user's place
 * takes precedence over any places passed in.
 */
function Places({
  state: { fullSearch },
  hasPins,
  places,
  isNearby,
  nearby,
  onPress,
}: Omit<Props, "pins"> & { hasPins: boolean }) {
  if (isNearby) return <HereRow nearby={nearby} onPress={onPress} />;
  if (places.length > 0) return <PlaceRows places={places} onPress={onPress} />;
  // The hint would be wrong while a full search is pending or when pins are listed above, so
  // nothing is rendered then.
  return hasPins || fullSearch?.isPending ? null : <CenteredHint />;
}

/**
 * The status role lets screen readers announce the text when it appears.
 */
function CenteredHint() {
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
