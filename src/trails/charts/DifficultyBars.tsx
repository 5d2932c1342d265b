/*
 * Draws difficulty as three bars that scale with `size`, and exports the matching colour as a
 * function. The component takes the palette from the theme and asks `difficultyColor` for the lit
 * bars; the rest are faint.
 */
import { StyleSheet, View } from "react-native";
import { resolveGroupColor } from "@/marks/groupColors";
import { useM3Colors } from "@/theme/ThemeContext";
import type { M3Colors } from "@/theme/types";

export type Difficulty = "easy" | "medium" | "hard";

const BAR_HEIGHTS = [0.45, 0.72, 1];
/**
 * `lit` counts bars from the left, the shortest first: "medium" colours 0.45 and 0.72 and leaves
 * the tallest faint.
 */
const LEVELS = {
  easy: { lit: 1, color: "green" },
  medium: { lit: 2, color: "yellow" },
  hard: { lit: 3, color: "red" },
} as const;

export const difficultyColor = (difficulty: Difficulty, palette: M3Colors): string =>
  resolveGroupColor(LEVELS[difficulty].color, palette);

/** Difficulty as one to three lit bars. Hidden from screen readers, which read the text beside it. */
export function DifficultyBars({
  difficulty,
  size = 20,
}: {
  difficulty: Difficulty;
  size?: number;
}) {
  const colors = useM3Colors();
  // At the default size of 20 a bar is 4.8 wide and a gap 2.8, which makes 20 in total.
  const width = size * 0.24;
  return (
    <View aria-hidden style={[styles.bars, { height: size, gap: size * 0.14 }]}>
      {BAR_HEIGHTS.map((share, i) => (
        <View
          key={share}
          style={[
            { width, height: size * share, borderRadius: width * 0.42 },
            i < LEVELS[difficulty].lit
              ? { backgroundColor: difficultyColor(difficulty, colors) }
              : { backgroundColor: colors.onSurfaceVariant, opacity: 0.22 },
          ]}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  bars: { flexDirection: "row", alignItems: "flex-end" },
});
