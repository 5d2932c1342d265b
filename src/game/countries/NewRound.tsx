/*
 * Lets the player pick a difficulty and then draw a country of it. The choice belongs to the
 * parent: a press on a card reports it through `onSelect`, and only when it comes back as
 * `selected` do the statistics and the draw button appear. The candidates cover all difficulties
 * and are counted separately for each card.
 */
import { StyleSheet, View } from "react-native";
import { GuessStatsCard } from "@/game/stats/GuessStatsCard";
import { useT } from "@/i18n";
import { ignoreSecondTap } from "@/platform/doubleTap";
import type { BearingModel, GuessDifficulty } from "@/rules/types";
import type { Guess } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { SectionHeader } from "@/ui/list/SectionHeader";
import { Text } from "@/ui/text/Text";
import type { CountryCandidate } from "./candidates";
import { inBandCount } from "./catalogue";
import { DifficultyCard } from "./DifficultyCard";

/**
 * Also the order of the cards in the row.
 */
const DIFFICULTIES = ["easy", "medium", "hard"] as const;

interface Props {
  candidates: readonly CountryCandidate[];
  /**
   * Only selects the text of the bearing rule here; the candidates come with their arcs already
   * computed.
   */
  model: BearingModel;
  /** All country guesses. */
  guesses: readonly Guess[];
  /**
   * Without a position, the cards and the draw button are disabled, but an earlier choice stays
   * visible.
   */
  hasPosition: boolean;
  selected: GuessDifficulty | null;
  /**
   * Gets null when the player clears the choice.
   */
  onSelect: (difficulty: GuessDifficulty | null) => void;
  /**
   * Can't be called by the button for a difficulty without candidates, since a count of 0 disables
   * it.
   */
  onDraw: (difficulty: GuessDifficulty) => void;
}

/** Choice of the difficulty, and the button that draws a country. */
export function NewRound({ candidates, model, guesses, selected, ...props }: Props) {
  const t = useT();
  const colors = useM3Colors();
  // Tells the player which kind of bearing counts, because the two models can give different
  // bearings to the same country.
  const rule = model === "flat" ? "gameMode.bearingRuleFlatMode" : "gameMode.bearingRuleGlobeMode";
  return (
    <View style={styles.column}>
      <View style={styles.heading}>
        <SectionHeader
          label={t("guess.difficultyHeading")}
          colors={colors}
          style={styles.headingText}
        />
        <Text style={[styles.rule, { color: colors.onSurfaceVariant }]}>{t(rule)}</Text>
      </View>
      <View style={styles.cards}>
        {DIFFICULTIES.map((difficulty) => (
          <DifficultyCard
            key={difficulty}
            difficulty={difficulty}
            count={inBandCount(candidates, difficulty)}
            selected={difficulty === selected}
            disabled={!props.hasPosition}
            onPress={() => {
              // A press on the selected card clears the choice, so two quick presses that both
              // counted would select and clear it again.
              ignoreSecondTap();
              props.onSelect(difficulty === selected ? null : difficulty);
            }}
          />
        ))}
      </View>
      {selected && (
        <>
          <GuessStatsCard guesses={guesses.filter(({ difficulty }) => difficulty === selected)} />
          <Button
            title={t("guess.makeAGuess")}
            icon="bullseye"
            disabled={!props.hasPosition || inBandCount(candidates, selected) === 0}
            scrollCancel
            onPress={() => props.onDraw(selected)}
          />
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 12 },
  heading: { flexDirection: "row", alignItems: "baseline", justifyContent: "space-between" },
  headingText: { paddingHorizontal: 4, marginTop: 12, marginBottom: 0 },
  rule: { paddingHorizontal: 4, fontFamily: Fonts.regular, fontSize: 13, lineHeight: 18 },
  cards: { flexDirection: "row", gap: 8 },
});
