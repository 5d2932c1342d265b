/*
 * Card around the breakdown of a list of guesses. With an empty list the same card shows a short
 * note instead, so ZoneBreakdown is mounted here only when there is at least one guess to count
 * and average.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import type { ScoredGuess } from "@/rules/guessStats";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { ZoneBreakdown } from "./ZoneBreakdown";

export function GuessStatsCard({ guesses }: { guesses: readonly ScoredGuess[] }) {
  const t = useT();
  const colors = useM3Colors();
  return (
    <View style={[styles.card, { backgroundColor: colors.surfaceContainer }]}>
      {guesses.length > 0 ? (
        <ZoneBreakdown guesses={guesses} />
      ) : (
        <Text style={[styles.empty, { color: colors.onSurfaceVariant }]}>
          {t("gameMode.noGuessesShort")}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 20, padding: 16 },
  empty: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20, textAlign: "center" },
});
