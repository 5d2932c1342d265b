import { StyleSheet } from "react-native";
import { useStore } from "zustand";
import { useT } from "@/i18n";
import type { Guidance } from "@/navigate/guidance/guidance";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";

/** Replaces the distance in the map view until the first position. */
export function NoPositionReadout({ guidance }: { guidance: Guidance }) {
  const t = useT();
  const { onSurface } = useM3Colors();
  const error = useStore(guidance.state, (state) => state.setupError);
  return (
    <Text role="status" style={[styles.text, { color: onSurface }]}>
      {t(error?.titleKey ?? "gps.acquiringSignal")}
    </Text>
  );
}

const styles = StyleSheet.create({
  // The width beside the view switch.
  text: { maxWidth: 204, textAlign: "center", fontFamily: Fonts.medium, fontSize: 16 },
});
