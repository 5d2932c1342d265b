/*
 * Draws a favourite pin as a small card with its icon, name and distance, and passes the pin back
 * when pressed. The visible content is hidden from screen readers, which get one label on the card
 * instead. The caller measures and formats the distance; the card only chooses between it and a
 * text for a missing position.
 */
import { StyleSheet, View } from "react-native";
import type { DistanceParts } from "@/geo/format";
import { useT } from "@/i18n";
import { getIconColors, getIconDef } from "@/marks/icons";
import type { Pin } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { UnitRow } from "@/ui/text/UnitRow";

/**
 * Also gives the corner radius, half of it, which makes the disc a circle.
 */
const DISC_SIZE = 32;

interface Props {
  pin: Pin;
  /** Absent without a position. */
  distance: DistanceParts | undefined;
  onPress: (pin: Pin) => void;
}

/** A favourite pin over the map. */
export function FavoritePinChip({ pin, distance, onPress }: Props) {
  const t = useT();
  const colors = useM3Colors();
  // Disc and icon take their colours from the pin's category, while the card itself keeps the
  // theme's surface colour.
  const { bg, fg } = getIconColors(pin.category, colors);
  // Used in the spoken label in both cases, but shown only without a distance. A known distance is
  // drawn as two texts, so that value and unit can differ in colour.
  const distanceText = distance ? `${distance.value} ${distance.unit}` : t("home.noGps");
  return (
    <PlatformPressable
      scrollCancel
      accessibilityLabel={t("a11y.home.pin", { name: pin.name, distance: distanceText })}
      onPress={() => onPress(pin)}
      style={[styles.card, { backgroundColor: colors.surfaceContainerHigh }]}
    >
      <View aria-hidden style={styles.content}>
        <View style={[styles.disc, { backgroundColor: bg }]}>
          <FaIcon name={getIconDef(pin.category).faName} size={16} color={fg} solid />
        </View>
        <Text numberOfLines={1} style={[styles.name, { color: colors.onSurface }]}>
          {pin.name}
        </Text>
        {distance ? (
          <UnitRow unit={distance.unit} style={styles.distance}>
            <Text style={[styles.small, { color: colors.onSurface }]}>{distance.value}</Text>
            <Text style={[styles.small, { color: colors.onSurfaceVariant }]}>{distance.unit}</Text>
          </UnitRow>
        ) : (
          <Text style={[styles.small, { color: colors.onSurfaceVariant }]}>{distanceText}</Text>
        )}
      </View>
    </PlatformPressable>
  );
}

/**
 * The side padding of 24 px in total leaves the content between 56 and 120 px, so the disc fits
 * even in the narrowest card and a longer name is cut off after one line. The shadow reaches
 * beyond the card, so a container that clips needs to leave room for it. Digits of equal width
 * keep the distance from jittering as it changes.
 */
const styles = StyleSheet.create({
  card: {
    minWidth: 80,
    maxWidth: 144,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 16,
    boxShadow: "0 2px 8px rgba(0,0,0,0.18)",
  },
  content: { alignItems: "center" },
  disc: {
    width: DISC_SIZE,
    height: DISC_SIZE,
    borderRadius: DISC_SIZE / 2,
    marginBottom: 6,
    alignItems: "center",
    justifyContent: "center",
  },
  name: { maxWidth: "100%", fontFamily: Fonts.semiBold, fontSize: 14, lineHeight: 20 },
  distance: { flexDirection: "row", alignItems: "baseline", gap: 3 },
  small: {
    fontFamily: Fonts.medium,
    fontSize: 12,
    lineHeight: 16,
    fontVariant: ["tabular-nums"],
  },
});
