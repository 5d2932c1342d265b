/*
 * Draws the inside of a row in guess mode: tile, name, a line about the place and a score at the
 * end. PinRowButton chooses it for rows that aren't tall and passes in distances it has already
 * parsed, so nothing here follows the position. The scales come from the list context, and useList
 * throws if the row is rendered outside of it.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { PinTile } from "@/marks/PinTile";
import { scoreColor } from "@/marks/scoreColor";
import { isLandmark } from "@/rules/guessTargets";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { ROW_TILE_GAP, ROW_TILE_SIZE } from "@/ui/list/rowMetrics";
import { Text } from "@/ui/text/Text";
import { type RowDistances, spokenStat } from "./distances";
import { useList } from "./ListContext";
import type { ListedPin } from "./listItems";
import { NAME_TEXT, scaledText, SMALL_TEXT } from "./metrics";
import { PinNameLine } from "./PinNameLine";

interface Props {
  pin: ListedPin;
  distances: RowDistances | null;
  /**
   * Undefined leaves the score out; a score of 0 is still shown, since the check is against
   * undefined.
   */
  score?: number;
}

/** Row content in the guessing game: distance and score. */
export function GuessRowContent({ pin, distances, score }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const { rowScale, textScale } = useList().metrics;
  const isFamous = isLandmark(pin);
  // Uses the distance to the pin itself, even if the pin also has trail ends. Without a position
  // this is null.
  const distance = distances && spokenStat(distances.pin.value, distances.pin.unit);
  // For a landmark, filter drops whichever part is missing, so that no separator is left over;
  // with neither region nor distance the text is empty and its line isn't rendered. Other pins
  // fall back to the text about missing GPS.
  const place = isFamous
    ? [pin.region, distance].filter(Boolean).join(" · ")
    : (distance ?? t("home.noGps"));
  return (
    <View style={[styles.row, { gap: ROW_TILE_GAP * rowScale }]}>
      <PinTile
        pin={pin}
        size={ROW_TILE_SIZE * rowScale}
        ringColor={colors.surfaceContainer}
        isFamous={isFamous}
      />
      <View style={styles.texts}>
        <PinNameLine pin={pin} textScale={textScale} />
        {place !== "" && (
          <Text
            numberOfLines={1}
            style={[
              styles.place,
              scaledText(SMALL_TEXT, textScale),
              { color: colors.onSurfaceVariant },
            ]}
          >
            {place}
          </Text>
        )}
      </View>
      {score !== undefined && (
        <Text
          style={[
            styles.score,
            scaledText(NAME_TEXT, textScale),
            { color: scoreColor(score, colors) },
          ]}
        >
          {t("gameMode.scoreLine", { score })}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: "row", alignItems: "center" },
  texts: { flex: 1 },
  place: { fontFamily: Fonts.regular },
  score: { fontFamily: Fonts.semiBold, fontVariant: ["tabular-nums"] },
});
