/*
 * Draws a box of a given height in the colour of the cards, for the time when there is no weather
 * to show. Its content depends on two flags: a spinner, a short reason, or nothing.
 */
import { StyleSheet, View } from "react-native";
import { type TextKey, useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { M3Spinner } from "@/ui/progress/M3Spinner";
import { Text } from "@/ui/text/Text";
import { MODULE_CARD_RADIUS } from "./ModuleCard";

interface Props {
  height: number;
  radius?: number;
  loading?: boolean;
  /** Says why there is no weather, once it isn't loading. */
  explain?: boolean;
  /**
   * A key rather than a finished text, so it is translated at render time in the current language.
   */
  reason?: TextKey;
}

/** An empty card while there is no weather. */
export function WeatherCardPlaceholder({
  height,
  radius = MODULE_CARD_RADIUS,
  loading = false,
  explain = true,
  reason = "weatherCard.offline",
}: Props) {
  const t = useT();
  const { surfaceContainerHighest: backgroundColor, onSurfaceVariant: color } = useM3Colors();
  // Loading wins over `explain`, so spinner and reason never appear together. With both flags off
  // the box is empty.
  return (
    <View style={[styles.card, { height, borderRadius: radius, backgroundColor }]}>
      {loading && <M3Spinner size={32} strokeWidth={4} />}
      {explain && !loading && (
        <>
          <FaIcon name="cloud" size={14} color={color} solid />
          <Text style={[styles.reason, { color }]}>{t(reason)}</Text>
        </>
      )}
    </View>
  );
}

/**
 * `flexShrink` lets a long reason wrap beside the icon; React Native doesn't shrink row items by
 * default.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: 8,
    paddingHorizontal: 16,
  },
  reason: { flexShrink: 1, fontFamily: Fonts.medium, fontSize: 13, lineHeight: 18 },
});
