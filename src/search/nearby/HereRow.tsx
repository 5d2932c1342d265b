/*
 * Shows the result of the nearby lookup as a row that can be pressed: a progress bar while it
 * runs, nothing if it found no place, otherwise the name and address. The accuracy is only part of
 * the spoken label here.
 */
import { StyleSheet, View } from "react-native";
import { formatElevationParts } from "@/geo/format";
import { spokenUnit } from "@/geo/spokenUnit";
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import type { Place } from "@/search/place/place";
import { PlaceSuggestionRow } from "@/search/place/PlaceSuggestionRow";
import { M3LinearProgress } from "@/ui/progress/M3LinearProgress";
import { useUnits } from "@/ui/useUnits";
import type { Nearby } from "./useNearby";

interface Props {
  nearby: Nearby;
  onPress: (place: Place) => void;
}

/** The place where the user is. */
export function HereRow({ nearby: { isPending, here }, onPress }: Props) {
  const t = useT();
  const { system } = useUnits();
  // Must come before the check of `here`, which is also null while the lookup runs; in the other
  // order the progress bar would never appear.
  if (isPending) {
    return (
      <View style={styles.progress}>
        <M3LinearProgress />
      </View>
    );
  }
  if (!here) return null;
  const { value, unit } = formatElevationParts(here.errorM, system);
  // The unit is replaced by its spoken form, since this text is only used in the accessibility
  // label.
  const accuracy = t("a11y.search.accuracy", { value: `${value} ${spokenUnit(t, unit)}` });
  return (
    <PlaceSuggestionRow
      icon="location-crosshairs"
      title={here.name}
      subtitle={here.address}
      accessibilityLabel={listed([t("search.nearby"), here.name, here.address, accuracy])}
      accessibilityHint={t("a11y.search.showHint")}
      onPress={() => onPress(here)}
    />
  );
}

const styles = StyleSheet.create({
  progress: { marginHorizontal: 24, marginTop: 4, marginBottom: 8 },
});
