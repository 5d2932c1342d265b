/*
 * Fills the place of a weather card with a spinner while loading, or with a cloud and the reason
 * once loading has ended. Loading wins if both are given, and with neither the box stays empty but
 * keeps its height, so the layout around it doesn't jump.
 */
import { StyleSheet, View } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { M3Spinner } from "@/ui/progress/M3Spinner";
import { Text } from "@/ui/text/Text";
import { CARD_HEIGHT, CARD_RADIUS } from "./ModuleCard";

interface Props {
  isLoading: boolean;
  /** Why there is no weather, after loading has failed. */
  reason?: string | null;
  /**
   * Pass the height of the card that will replace this one if it differs from CARD_HEIGHT.
   */
  height?: number;
}

/** Placeholder with a card's height while there is no weather. */
export function CardPlaceholder({ isLoading, reason, height = CARD_HEIGHT }: Props) {
  const { surfaceContainerHighest: backgroundColor, onSurfaceVariant: color } = useM3Colors();
  return (
    <View style={[styles.card, { height, backgroundColor }]}>
      {isLoading && <M3Spinner size={32} strokeWidth={4} />}
      {!isLoading && reason && (
        <>
          <FaIcon name="cloud" size={14} color={color} solid />
          <Text style={[styles.reason, { color }]}>{reason}</Text>
        </>
      )}
    </View>
  );
}

/**
 * The radius is shared with the real cards. The reason may shrink, so a long one wraps beside the
 * icon instead of pushing past the padding.
 */
const styles = StyleSheet.create({
  card: {
    borderRadius: CARD_RADIUS,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: 8,
    paddingHorizontal: 16,
  },
  reason: { flexShrink: 1, fontFamily: Fonts.medium, fontSize: 13, lineHeight: 18 },
});
