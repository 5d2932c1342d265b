/*
 * Shows one difficulty as a pressable card with bars, a name and the number of countries. It keeps
 * no state: the parent decides whether it is selected and what a press does. Both selection and
 * blocking are also passed on to screen readers.
 */
import { StyleSheet } from "react-native";
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import type { GuessDifficulty } from "@/rules/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { DifficultyBars } from "@/trails/charts/DifficultyBars";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { Text } from "@/ui/text/Text";

interface Props {
  difficulty: GuessDifficulty;
  /** Number of countries that can be drawn. */
  count: number;
  selected: boolean;
  /**
   * Blocks presses and fades the card, but the border of a selected card stays.
   */
  disabled: boolean;
  onPress: () => void;
}

export function DifficultyCard({ difficulty, count, selected, disabled, onPress }: Props) {
  const t = useT();
  const colors = useM3Colors();
  // Each difficulty needs a text of its own under `guess.difficulty`.
  const name = t(`guess.difficulty.${difficulty}`);
  // Used twice: as the visible line and, joined with the name, as the label that a screen reader
  // speaks for the whole card.
  const countText = t("guess.countryCount", { count });
  return (
    <PlatformPressable
      accessibilityLabel={listed([name, countText])}
      accessibilityState={{ selected, disabled }}
      disabled={disabled}
      scrollCancel
      onPress={onPress}
      style={[
        styles.card,
        {
          backgroundColor: colors.surfaceContainer,
          borderColor: selected ? colors.primary : "transparent",
        },
        disabled && styles.faint,
      ]}
    >
      <DifficultyBars difficulty={difficulty} size={24} />
      <Text style={[styles.name, { color: colors.onSurface }]}>{name}</Text>
      <Text style={[styles.count, { color: colors.onSurfaceVariant }]}>{countText}</Text>
    </PlatformPressable>
  );
}

/**
 * The border is 2 points wide even when transparent, so selecting a card doesn't shift its
 * contents. `flex: 1` makes cards in a row equally wide.
 */
const styles = StyleSheet.create({
  card: {
    flex: 1,
    alignItems: "center",
    gap: 6,
    paddingVertical: 16,
    paddingHorizontal: 4,
    borderRadius: 20,
    borderWidth: 2,
  },
  faint: { opacity: 0.5 },
  name: { fontFamily: Fonts.semiBold, fontSize: 15, lineHeight: 20 },
  count: { fontFamily: Fonts.regular, fontSize: 12, lineHeight: 16, textAlign: "center" },
});
