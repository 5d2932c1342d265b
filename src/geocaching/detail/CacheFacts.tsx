import { StyleSheet, View } from "react-native";
import { formatWhole } from "@/geo/format";
import { distanceBetween } from "@/geo/geodesy";
import { ratingText } from "@/geocaching/model/kinds";
import type { Geocache } from "@/geocaching/model/geocache";
import { useT } from "@/i18n";
import { useDisplayedLocation } from "@/location/useUserLocation";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { useUnits } from "@/ui/useUnits";

/** The numbers of a cache beside each other. */
export function CacheFacts({ cache }: { cache: Geocache }) {
  const t = useT();
  const colors = useM3Colors();
  const units = useUnits();
  const user = useDisplayedLocation();
  const { difficulty, terrain, foundCount } = cache;
  const facts = [
    [t("geocache.difficulty"), ratingText(difficulty)],
    [t("geocache.terrain"), ratingText(terrain)],
    ...(user ? [[t("geocache.distance"), units.distance(distanceBetween(user, cache))]] : []),
    ...(foundCount === null ? [] : [[t("geocache.finds"), formatWhole(foundCount)]]),
  ] as const;
  return (
    <View style={styles.row}>
      {facts.map(([label, value]) => (
        <View key={label} accessible aria-label={`${label}: ${value}`} role="img">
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
