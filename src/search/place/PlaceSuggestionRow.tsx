import type { ReactElement } from "react";
import { StyleSheet, View } from "react-native";
import type { DistanceParts } from "@/geo/format";
import { useT } from "@/i18n";
import { IS_RTL } from "@/i18n/direction";
import { markRtl } from "@/i18n/readingOrder";
import { getIconColors } from "@/marks/icons";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { DistanceReadout } from "@/ui/text/DistanceReadout";
import { Text } from "@/ui/text/Text";

export const PLACE_SUGGESTION_ROW_MIN_HEIGHT = 60;
const GLYPH_SIZE = 16;
const DISC_SIZE = 32;

interface Props {
  title: string;
  subtitle: string | ReactElement;
  distance?: DistanceParts | undefined;
  icon?: GlyphName;
  /** One of the user's own pins. */
  isPin?: boolean;
  accessibilityLabel: string;
  onPress: () => void;
}

/** A place in a list; a press shows it on the map. */
export function PlaceSuggestionRow({
  title,
  subtitle,
  distance,
  icon = "location-dot",
  isPin = false,
  accessibilityLabel,
  onPress,
}: Props) {
  const t = useT();
  const colors = useM3Colors();
  const { bg, fg } = getIconColors(icon, colors);
  return (
    <PlatformPressable
      scrollCancel
      accessibilityLabel={accessibilityLabel}
      accessibilityHint={t("a11y.search.showHint")}
      onPress={onPress}
      style={styles.row}
    >
      <View aria-hidden style={[styles.icon, isPin && [styles.disc, { backgroundColor: bg }]]}>
        <FaIcon
          name={icon}
          size={GLYPH_SIZE}
          color={isPin ? fg : colors.onSurfaceVariant}
          solid={isPin}
        />
      </View>
      <View aria-hidden style={styles.texts}>
        <View style={styles.first}>
          <Text numberOfLines={1} style={[styles.title, { color: colors.onSurface }]}>
            {title}
          </Text>
          {distance && <DistanceReadout distance={distance} />}
        </View>
        {typeof subtitle !== "string"
          ? subtitle
          : subtitle !== "" && (
              <Text numberOfLines={1} style={[styles.subtitle, { color: colors.onSurfaceVariant }]}>
                {IS_RTL ? markRtl(subtitle) : subtitle}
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
  icon: { width: GLYPH_SIZE, alignItems: "center", justifyContent: "center" },
  /** Takes no more room than a bare glyph: the texts of all rows stand in one line. */
  disc: {
    width: DISC_SIZE,
    height: DISC_SIZE,
    borderRadius: DISC_SIZE / 2,
    marginHorizontal: (GLYPH_SIZE - DISC_SIZE) / 2,
  },
  texts: { flex: 1, gap: 2 },
  first: { flexDirection: "row", alignItems: "baseline", gap: 12 },
  title: { flex: 1, fontFamily: Fonts.medium, fontSize: 16 },
  subtitle: { fontFamily: Fonts.regular, fontSize: 13 },
});
