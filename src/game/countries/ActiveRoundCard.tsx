/*
 * Shows the country of the current round and offers to guess it or to draw another. The card keeps
 * no state: the parent supplies the round, its width and the number of redraws, and handles both
 * buttons. Being out of play changes the text, blocks guessing and makes the redraw free.
 */
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { useLanguage, useT } from "@/i18n";
import type { ActiveCountryRound } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { isLowWindow } from "@/ui/layout/lowWindow";
import { Text } from "@/ui/text/Text";
import { getCountryName } from "./catalogue";
import { CountryFlag } from "./CountryFlag";

interface Props {
  round: ActiveCountryRound;
  /** Angular width of the country from here, in whole degrees. */
  widthDeg: number;
  /** Whether the country can't be guessed from here. */
  isOutOfPlay: boolean;
  /** False without a position. */
  canDraw: boolean;
  /**
   * Counts only while the country is in play; out of play, neither the button's title nor its
   * state depends on it.
   */
  redrawsLeft: number;
  onPlay: () => void;
  /**
   * Called for paid and free redraws alike, so the parent must pass the handler that fits
   * `isOutOfPlay`.
   */
  onRedraw: () => void;
}

/** The drawn country, with the buttons to guess or replace it. */
export function ActiveRoundCard(props: Props) {
  const { round, isOutOfPlay, redrawsLeft } = props;
  const t = useT();
  const colors = useM3Colors();
  const name = getCountryName(round.code, useLanguage());
  // With 0 redraws left, a playable country can't be replaced, but one that is out of play still
  // can; otherwise the player would be stuck with it. This blocks the button and explains why,
  // both in a hint and in a visible line.
  const isSpent = redrawsLeft === 0 && !isOutOfPlay;
  // In a low window the buttons stand beside the texts, or the tab bar would cover them.
  const isLow = isLowWindow(useWindowDimensions());
  // Shared by the summary and the note about spent redraws.
  const quiet = [styles.line, { color: colors.onSurfaceVariant }];
  return (
    <View style={[styles.card, isLow && styles.row, { backgroundColor: colors.surfaceContainer }]}>
      <View style={[styles.column, isLow && styles.half]}>
        <CountryFlag code={round.code} size={56} />
        <Text role="heading" style={[styles.name, { color: colors.onSurface }]}>
          {name}
        </Text>
        <Text style={quiet}>
          {isOutOfPlay
            ? t("guess.outOfPlay", { name })
            : t("guess.arcSummary", {
                difficulty: t(`guess.difficulty.${round.difficulty}`),
                degrees: props.widthDeg,
              })}
        </Text>
      </View>
      <View style={[styles.column, isLow && styles.half]}>
        <View style={styles.buttons}>
          <Button
            title={t("guess.playThis")}
            icon="bullseye"
            disabled={isOutOfPlay}
            scrollCancel
            onPress={props.onPlay}
          />
          <Button
            title={isOutOfPlay ? t("guess.redrawFree") : t("guess.redraw", { count: redrawsLeft })}
            icon="shuffle"
            variant="secondary"
            disabled={isSpent || !props.canDraw}
            accessibilityHint={isSpent ? t("guess.redrawSpent") : undefined}
            scrollCancel
            onPress={props.onRedraw}
          />
        </View>
        {isSpent && <Text style={quiet}>{t("guess.redrawSpent")}</Text>}
      </View>
    </View>
  );
}

/**
 * `row` follows `card` in the style array, so its vertical padding of 12 replaces the card's 20.
 * `half` gives both columns the same width in that layout.
 */
const styles = StyleSheet.create({
  card: { borderRadius: 20, padding: 20, gap: 18 },
  row: { flexDirection: "row", alignItems: "center", paddingVertical: 12 },
  column: { alignItems: "center", gap: 6 },
  half: { flex: 1 },
  name: { fontFamily: Fonts.bold, fontSize: 26, lineHeight: 34, textAlign: "center" },
  line: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20, textAlign: "center" },
  buttons: { alignSelf: "stretch", gap: 10 },
});
