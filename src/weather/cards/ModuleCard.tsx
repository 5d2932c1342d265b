import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { IS_RTL } from "@/i18n/direction";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { CARD_COLUMN_GAP, CARD_PADDING } from "./cardLayout";

export const MODULE_CARD_HEIGHT = 128;
export const MODULE_CARD_RADIUS = 16;

interface Props {
  title: string;
  /** Content of up to three columns. */
  primary?: ReactNode;
  secondary?: ReactNode;
  tertiary?: ReactNode;
  /** The service doesn't report the value here. */
  unavailable?: boolean;
  /** Text for screen readers, which read the card as one element. */
  accessibilityLabel?: string;
  /** Shares of the width for two columns. */
  split?: readonly [number, number];
  /** Shares of the width for three columns; replaces `split`. */
  split3?: readonly [number, number, number];
  /** The last column runs to the card's right edge. */
  bleedRight?: boolean;
}

/** Frame of the optional cards of the weather sheet. */
export function ModuleCard({
  title,
  primary,
  secondary,
  tertiary,
  unavailable = false,
  accessibilityLabel = title,
  split = [1, 1],
  split3,
  bleedRight = false,
}: Props) {
  const t = useT();
  const { surfaceContainerHighest: backgroundColor, onSurfaceVariant: color } = useM3Colors();
  const unavailableText = `${title} · ${t("weatherCard.unavailable")}`;
  const shares = split3 ?? split;
  const columns = [primary, secondary, split3 && tertiary];
  return (
    <View
      accessible
      role="img"
      aria-label={unavailable ? unavailableText : accessibilityLabel}
      // In right-to-left layouts the chart's first hour is at this edge.
      style={[styles.card, { backgroundColor }, bleedRight && !IS_RTL && styles.bleeding]}
    >
      {unavailable ? (
        <Text style={[styles.unavailable, { color }]}>{unavailableText}</Text>
      ) : (
        columns.map(
          (column, i) =>
            column && (
              <View key={i} style={{ flex: shares[i] }}>
                {column}
              </View>
            ),
        )
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    // Taller only if the system's text size makes it so.
    minHeight: MODULE_CARD_HEIGHT,
    flexDirection: "row",
    alignItems: "center",
    gap: CARD_COLUMN_GAP,
    padding: CARD_PADDING,
    borderRadius: MODULE_CARD_RADIUS,
    overflow: "hidden",
  },
  bleeding: { paddingEnd: 0 },
  unavailable: {
    flex: 1,
    textAlign: "center",
    fontFamily: Fonts.medium,
    fontSize: 13,
    lineHeight: 18,
  },
});
