/*
 * Lists the given guesses as rows with flag, name and score. It neither filters nor sorts them, so
 * the caller has to pass only today's country guesses, in the order in which they should appear.
 */
import { StyleSheet, View } from "react-native";
import { useLanguage, useT } from "@/i18n";
import { scoreColor } from "@/marks/scoreColor";
import { guessAccuracy } from "@/rules/guessStats";
import { countryCodeOf } from "@/rules/guessTargets";
import type { Guess } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { getCountryName } from "./catalogue";
import { CountryFlag } from "./CountryFlag";

/** Today's countries, which can't be drawn again before midnight. */
export function TodaysGuesses({ guesses }: { guesses: readonly Guess[] }) {
  // An empty list renders nothing; the heading above the rows is up to the caller.
  return guesses.map((guess) => <TodaysGuess key={guess.id} guess={guess} />);
}

function TodaysGuess({ guess }: { guess: Guess }) {
  const t = useT();
  const language = useLanguage();
  const colors = useM3Colors();
  // The lookup may yield no code, but the flag and the name need a string.
  const code = countryCodeOf(guess.pinId) ?? "";
  // Rounded before both uses, so that number and colour agree: 79.6 is shown as 80 and gets the
  // colour of 80.
  const score = Math.round(guessAccuracy(guess));
  return (
    <View accessible style={styles.row}>
      <CountryFlag code={code} size={24} />
      <Text numberOfLines={1} style={[styles.name, { color: colors.onSurface }]}>
        {getCountryName(code, language)}
      </Text>
      <Text style={[styles.score, { color: scoreColor(score, colors) }]}>
        {t("gameMode.scoreLine", { score })}
      </Text>
    </View>
  );
}

/**
 * The name takes the space that flag and score leave, and a long one is cut to one line instead of
 * pushing the score out.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: "row",
    alignItems: "center",
    gap: 12,
    paddingVertical: 6,
    paddingHorizontal: 4,
  },
  name: { flex: 1, fontFamily: Fonts.medium, fontSize: 16, lineHeight: 22 },
  score: { fontFamily: Fonts.semiBold, fontSize: 16, lineHeight: 22 },
});
