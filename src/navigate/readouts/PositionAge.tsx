import { StyleSheet } from "react-native";
import { useStore } from "zustand";
import { useLanguage, useT } from "@/i18n";
import { capitalized, updatedSegments } from "@/location/freshness/ageTexts";
import { Segments } from "@/location/freshness/Segments";
import { useAgeClock } from "@/location/freshness/useAgeClock";
import type { Guidance } from "@/navigate/guidance/guidance";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";

/** Age of the last position, shown while the signal is lost. */
export function PositionAge({ guidance }: { guidance: Guidance }) {
  const t = useT();
  const language = useLanguage();
  const { onSurfaceVariant: color } = useM3Colors();
  const lastMs = useStore(guidance.state, (state) => state.silentSinceMs);
  const nowMs = useAgeClock(lastMs !== null);
  if (lastMs === null) return null;
  return (
    <Text role="status" numberOfLines={1} style={[styles.text, { color }]}>
      <Segments segments={capitalized(updatedSegments(t, nowMs - lastMs), language)} />
    </Text>
  );
}

const styles = StyleSheet.create({
  // Positioned in the gap below the distance, so that it doesn't move other elements.
  text: {
    position: "absolute",
    top: "100%",
    fontFamily: Fonts.regular,
    fontSize: 13,
    lineHeight: 16,
  },
});
