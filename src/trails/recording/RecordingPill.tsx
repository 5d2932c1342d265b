import { StyleSheet, View } from "react-native";
import type { ReactNode } from "react";
import { PELLMORA_RED } from "@/geo/brandColors";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { useUnits } from "@/ui/useUnits";
import { useRecordedLengthM } from "./useRecordedLength";

/** "Recording trail · 1.2 km", behind the red dot that means it everywhere. */
export function RecordingPill({ children }: { children?: ReactNode }) {
  const t = useT();
  const colors = useM3Colors();
  const units = useUnits();
  const lengthM = useRecordedLengthM();
  return (
    <View style={[styles.pill, { backgroundColor: colors.errorContainer }]}>
      <View style={styles.dot} />
      <Text numberOfLines={1} style={[styles.text, { color: colors.onErrorContainer }]}>
        <Text style={styles.label}>{t("trail.recordingLabel")}</Text>
        {` · ${units.distance(lengthM)}`}
      </Text>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: "row",
    alignItems: "center",
    gap: 8,
    borderRadius: 20,
    paddingHorizontal: 16,
    minHeight: 40,
  },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: PELLMORA_RED },
  text: { flexShrink: 1, fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
  label: { fontFamily: Fonts.semiBold },
});
