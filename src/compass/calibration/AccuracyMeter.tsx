/*
 * Turns the reported accuracy into three bars, a colour and a word, or into a single text when no
 * accuracy is known.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { Text } from "@/ui/text/Text";
import { useInk } from "./useInk";
import type { Accuracy } from "./verdict";

/**
 * Indexed by the level from 0 to 3, so the order must follow rising accuracy.
 */
const LEVELS = [
  "compass.calibrateDomeQualityNone",
  "compass.calibrateDomeQualityLow",
  "compass.calibrateDomeQualityMedium",
  "compass.calibrateDomeQualityHigh",
] as const;

/** The accuracy that the compass reports, as bars and a word. */
export function AccuracyMeter({ accuracy }: { accuracy: Accuracy }) {
  const t = useT();
  const ink = useInk();
  // Null means unknown, which differs from 0: that draws three dim bars and the lowest word.
  if (accuracy === null) {
    return (
      <Text style={[styles.label, { color: ink.text }]}>
        {t("compass.calibrateDomeQualityUnknown")}
      </Text>
    );
  }
  // Rounding and clamping give a whole index that exists in LEVELS: 2.6 becomes 3, and -1 becomes
  // 0. The assertion on LEVELS[level] relies on this.
  const level = Math.min(3, Math.max(0, Math.round(accuracy)));
  const color = level === 3 ? ink.GREEN : level === 2 ? ink.AMBER : ink.RED;
  return (
    <View style={styles.meter}>
      <View aria-hidden style={styles.bars}>
        {[1, 2, 3].map((bar) => (
          <View
            key={bar}
            style={[
              styles.bar,
              bar <= level
                ? { backgroundColor: color }
                : [styles.off, { backgroundColor: ink.text }],
            ]}
          />
        ))}
      </View>
      <Text style={[styles.label, { color: ink.text }]}>
        {t("compass.calibrateDomeQualityLabel")} · {t(LEVELS[level]!)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  meter: { alignItems: "center", gap: 6 },
  bars: { flexDirection: "row", gap: 4 },
  bar: { width: 28, height: 5, borderRadius: 2.5 },
  off: { opacity: 0.18 },
  label: {
    fontFamily: Fonts.medium,
    fontSize: 13,
    lineHeight: 17,
    textAlign: "center",
    opacity: 0.8,
  },
});
