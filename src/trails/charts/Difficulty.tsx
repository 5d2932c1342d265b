/*
 * Shows a route's difficulty as a small bar symbol with its word. The level selects an entry of
 * `LEVELS`, which sets how many bars are coloured, in which colour, and the text key. The bars are
 * hidden from screen readers, so the word alone carries the meaning there.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { resolveGroupColor } from "@/marks/groupColors";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import type { RouteDifficulty } from "@/trails/elevation/routeDifficulty";
import { Text } from "@/ui/text/Text";

/**
 * Shares of `SIZE`, from the left: 5.4, 8.64 and 12. They double as React keys, so no two may be
 * equal.
 */
const BAR_HEIGHTS = [0.45, 0.72, 1];
const SIZE = 12;

const LEVELS = {
  easy: { lit: 1, color: "green", textKey: "directions.difficulty.easy" },
  moderate: { lit: 2, color: "yellow", textKey: "directions.difficulty.moderate" },
  hard: { lit: 3, color: "red", textKey: "directions.difficulty.hard" },
} as const;

/** Up to three bars, and the word that they stand for. */
export function Difficulty({ level }: { level: RouteDifficulty }) {
  const t = useT();
  const colors = useM3Colors();
  const { lit, color, textKey } = LEVELS[level];
  return (
    <View style={styles.row}>
      <View aria-hidden style={styles.bars}>
        {BAR_HEIGHTS.map((share, i) => (
          <View
            key={share}
            style={[
              styles.bar,
              { height: SIZE * share },
              i < lit
                ? { backgroundColor: resolveGroupColor(color, colors) }
                : { backgroundColor: colors.onSurfaceVariant, opacity: 0.22 },
            ]}
          />
        ))}
      </View>
      <Text style={[styles.word, { color: colors.onSurface }]}>{t(textKey)}</Text>
    </View>
  );
}

/**
 * Three bars of 0.24 and two gaps of 0.14 add up to 1, so the symbol is as wide as it is high.
 */
const styles = StyleSheet.create({
  row: { flexDirection: "row", alignItems: "center", gap: 6 },
  bars: { flexDirection: "row", alignItems: "flex-end", height: SIZE, gap: SIZE * 0.14 },
  bar: { width: SIZE * 0.24, borderRadius: SIZE * 0.1 },
  word: { fontFamily: Fonts.semiBold, fontSize: 13, lineHeight: 18 },
});
