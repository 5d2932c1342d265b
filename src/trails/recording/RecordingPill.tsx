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
  const ink = { color: colors.onErrorContainer };
  return (
    <View style={[styles.pill, { backgroundColor: colors.errorContainer }]}>
      <View style={styles.dot} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={[styles.text, styles.label, ink]}>
          {t("trail.recordingLabel")}
        </Text>
        {/* On its own, it stands between the two in every writing direction. */}
        <Text style={[styles.text, ink]}>{" · "}</Text>
        <Text style={[styles.text, ink]}>{units.distance(lengthM)}</Text>
      </View>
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
  texts: { flexDirection: "row", flexShrink: 1 },
  text: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
  /** Where there is too little room, the distance stays whole. */
  label: { fontFamily: Fonts.semiBold, flexShrink: 1 },
});
