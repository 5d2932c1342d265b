/*
 * Renders a cache's ratings, distance and number of finds as a wrapping row of label and value
 * pairs, leaving out those that are unknown.
 */
import { StyleSheet, View } from "react-native";
import type { DistanceParts } from "@/geo/format";
import type { Geocache } from "@/geocaching/model/geocache";
import { ratingText } from "@/geocaching/model/kinds";
import { useT } from "@/i18n";
import { labelled } from "@/i18n/listed";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";

interface Props {
  cache: Geocache;
  distance: DistanceParts | null;
}

/** The numbers of a cache beside each other. */
export function CacheFacts({ cache, distance }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const { difficulty, terrain, foundCount } = cache;
  // A null distance or an undefined count drops its pair, but a count of 0 is shown as "0". The
  // labels also serve as React keys, so they must differ from each other.
  const facts = [
    [t("geocache.difficulty"), ratingText(difficulty)],
    [t("geocache.terrain"), ratingText(terrain)],
    ...(distance ? [[t("geocache.distance"), `${distance.value} ${distance.unit}`]] : []),
    ...(foundCount === undefined ? [] : [[t("geocache.finds"), String(foundCount)]]),
  ] as const;
  // Screen readers get each pair as one element with a combined label; the two texts inside are
  // hidden from them, or they could be read twice.
  return (
    <View style={styles.row}>
      {facts.map(([label, value]) => (
        <View key={label} accessible aria-label={labelled(label, value)} role="img">
          <Text aria-hidden style={[styles.label, { color: colors.onSurfaceVariant }]}>
            {label}
          </Text>
          <Text aria-hidden style={[styles.value, { color: colors.onSurface }]}>
            {value}
          </Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: "row", flexWrap: "wrap", columnGap: 20, rowGap: 12 },
  label: { fontFamily: Fonts.medium, fontSize: 13 },
  value: { fontFamily: Fonts.semiBold, fontSize: 20, lineHeight: 26 },
});
