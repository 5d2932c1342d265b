/*
 * Lists the calibration steps as rows, each with a numbered circle beside its translated text.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { Text } from "@/ui/text/Text";
import { useInk } from "./useInk";

/**
 * The order here is the order on screen, and the numbers come from it: the first entry has index 0
 * and shows 1. Each key also serves as the React key of its row, so none may occur twice.
 */
const STEPS = [
  "compass.calibrateDomeStep1",
  "compass.calibrateDomeStep2",
  "compass.calibrateDomeStep3",
  "compass.calibrateDomeStep4",
] as const;

/** The four numbered steps of the calibration. */
export function StepGuide() {
  const t = useT();
  const ink = useInk();
  return (
    <View style={styles.steps}>
      {STEPS.map((textKey, index) => (
        <View key={textKey} style={styles.step}>
          <View aria-hidden style={[styles.number, { backgroundColor: ink.accent }]}>
            <Text style={[styles.digit, { color: ink.onAccent }]}>{index + 1}</Text>
          </View>
          <Text style={[styles.text, { color: ink.text }]}>{t(textKey)}</Text>
        </View>
      ))}
    </View>
  );
}

/**
 * The text may shrink and wraps beside the circle: of 360 at most, 24 for the circle and 10 for
 * the gap leave it 326.
 */
const styles = StyleSheet.create({
  steps: { width: "100%", maxWidth: 360, gap: 4 },
  step: { flexDirection: "row", alignItems: "center", gap: 10 },
  number: {
    width: 24,
    height: 24,
    borderRadius: 12,
    alignItems: "center",
    justifyContent: "center",
  },
  digit: { fontFamily: Fonts.semiBold, fontSize: 13, lineHeight: 16 },
  text: { flexShrink: 1, fontFamily: Fonts.medium, fontSize: 13, lineHeight: 17 },
});
