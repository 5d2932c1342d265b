/*
 * Shows that a trail is being recorded and how long it is by now. The length comes from the
 * recorded line and is formatted in the user's units; the label gives way when space is short, so
 * that the distance stays readable.
 */
import type { ReactNode } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { PELLMORA_RED } from "@/geo/brandColors";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { ShrinkingText } from "@/ui/text/ShrinkingText";
import { Text } from "@/ui/text/Text";
import { useUnits } from "@/ui/useUnits";
import { useRecordedLengthM } from "./useRecordedLength";

interface Props {
  children?: ReactNode;
  /**
   * Without it the pill has no limit of its own, and the window's width is used to describe the
   * room for the label.
   */
  maxWidth?: number;
  /** Names the screen. */
  isHeading?: boolean;
}

/** "Recording trail · 1.2 km" after a red dot. */
export function RecordingPill({ children, maxWidth, isHeading }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const units = useUnits();
  const { width } = useWindowDimensions();
  // Formatted once, as it is both displayed and part of `room`. That string, such as "320 beside
  // 1.2 km", changes with the width or the distance, the two things that decide how much space the
  // label has.
  const distance = units.distance(useRecordedLengthM());
  const ink = { color: colors.onErrorContainer };
  return (
    <View style={[styles.pill, { maxWidth, backgroundColor: colors.errorContainer }]}>
      <View style={styles.dot} />
      <View style={styles.texts}>
        <ShrinkingText
          role={isHeading ? "heading" : undefined}
          room={`${maxWidth ?? width} beside ${distance}`}
          minimumFontScale={0.75}
          style={[styles.text, styles.label, ink]}
        >
          {t("trail.recordingLabel")}
        </ShrinkingText>
        {/* A text of its own, so that it stays between the others in right-to-left languages. */}
        <Text style={[styles.text, styles.distance, ink]}>{" · "}</Text>
        <Text numberOfLines={1} style={[styles.text, styles.distance, ink]}>
          {distance}
        </Text>
      </View>
      {children}
    </View>
  );
}

/**
 * `texts` may shrink within the pill, and inside it `distance` may not, so a long translation
 * takes space from the label.
 */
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
  texts: { flexDirection: "row", alignItems: "center", flexShrink: 1 },
  text: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
  distance: { flexShrink: 0 },
  /** Shrinks before the distance does. */
  label: { fontFamily: Fonts.semiBold, flexShrink: 1 },
});
