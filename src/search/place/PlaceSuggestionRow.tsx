import { StyleSheet, View } from "react-native";
import type { DistanceParts } from "@/geo/format";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { DistanceReadout } from "@/ui/text/DistanceReadout";
import { Text } from "@/ui/text/Text";

export const PLACE_SUGGESTION_ROW_MIN_HEIGHT = 60;

interface Props {
  title: string;
  subtitle: string;
  distance?: DistanceParts | undefined;
  icon?: GlyphName;
  accessibilityLabel: string;
  onPress: () => void;
}

/** A place in a list; a press shows it on the map. */
export function PlaceSuggestionRow({
  title,
  subtitle,
  distance,
  icon = "location-dot",
  accessibilityLabel,
  onPress,
}: Props) {
  const t = useT();
  const colors = useM3Colors();
  return (
    <PlatformPressable
      scrollCancel
      accessibilityLabel={accessibilityLabel}
      accessibilityHint={t("a11y.search.showHint")}
      onPress={onPress}
      style={styles.row}
    >
      <View aria-hidden style={styles.icon}>
        <FaIcon name={icon} size={16} color={colors.onSurfaceVariant} />
      </View>
      <View aria-hidden style={styles.texts}>
        <View style={styles.first}>
          <Text numberOfLines={1} style={[styles.title, { color: colors.onSurface }]}>
            {title}
          </Text>
          {distance && <DistanceReadout distance={distance} />}
        </View>
        {subtitle !== "" && (
          <Text numberOfLines={1} style={[styles.subtitle, { color: colors.onSurfaceVariant }]}>
            {subtitle}
          </Text>
        )}
      </View>
    </PlatformPressable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: PLACE_SUGGESTION_ROW_MIN_HEIGHT,
    flexDirection: "row",
    alignItems: "center",
    gap: 16,
    paddingHorizontal: 20,
    paddingVertical: 10,
  },
  icon: { width: 16, alignItems: "center" },
  texts: { flex: 1, gap: 2 },
  first: { flexDirection: "row", alignItems: "baseline", gap: 12 },
  title: { flex: 1, fontFamily: Fonts.medium, fontSize: 16 },
  subtitle: { fontFamily: Fonts.regular, fontSize: 13 },
});
