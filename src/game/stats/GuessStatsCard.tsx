import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import type { ScoredGuess } from "@/rules/guessStats";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { ZoneBreakdown } from "./ZoneBreakdown";

interface Props {
  guesses: readonly ScoredGuess[];
  /** Title if another card shows other guesses. */
  title?: string;
}

export function GuessStatsCard({ guesses, title }: Props) {
  const t = useT();
  const colors = useM3Colors();
  return (
    <View style={[styles.card, { backgroundColor: colors.surfaceContainer }]}>
      {title && (
        <Text role="heading" style={[styles.title, { color: colors.onSurface }]}>
          {title}
        </Text>
      )}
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
  title: { marginBottom: 10, fontFamily: Fonts.semiBold, fontSize: 15, lineHeight: 20 },
  empty: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20, textAlign: "center" },
});
