/*
 * Shows an icon, a donut and a caption with the number of guesses for one group of guesses. An
 * empty group keeps the same layout but has a dimmer icon, a dash in the donut and a blank
 * caption.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import { getOverallStats, type ScoredGuess } from "@/rules/guessStats";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { AccuracyDonut } from "./AccuracyDonut";

/** Keeps the height of a missing caption. */
const NO_BREAK_SPACE = "\u00a0";

interface Props {
  icon: GlyphName;
  label: string;
  guesses: readonly ScoredGuess[];
}

/** Accuracy for one kind of target. */
export function AccuracyGauge({ icon, label, guesses }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const count = guesses.length;
  // An empty list gives undefined, not 0, because the donut draws 0 as a real score. An average of
  // 72.6 becomes 73.
  const percent = count > 0 ? Math.round(getOverallStats(guesses).averageScore) : undefined;
  // Read out after the label as the donut's description. It includes the number of guesses, which
  // is why the visible caption is hidden from screen readers.
  const spoken =
    percent === undefined
      ? [t("gameMode.noGuessesShort")]
      : [t("gameMode.percentAccurate", { pct: percent }), t("gameMode.overallAcross", { count })];
  return (
    <View style={styles.gauge}>
      <FaIcon
        name={icon}
        size={18}
        color={count > 0 ? colors.onSurfaceVariant : colors.outline}
        solid
      />
      <AccuracyDonut percent={percent} accessibilityLabel={listed([label, ...spoken])} />
      <Text aria-hidden style={[styles.caption, { color: colors.onSurfaceVariant }]}>
        {count > 0 ? t("gameMode.guessCount", { count }) : NO_BREAK_SPACE}
      </Text>
    </View>
  );
}

/**
 * Equal flex gives gauges in one row the same width, whatever the length of their captions.
 */
const styles = StyleSheet.create({
  gauge: { flex: 1, alignItems: "center", gap: 8 },
  caption: { fontFamily: Fonts.regular, fontSize: 12, lineHeight: 16, textAlign: "center" },
});
