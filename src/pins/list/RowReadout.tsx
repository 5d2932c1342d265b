/*
 * Shows the distances at the end of a row in one of three forms: a note that there is no position,
 * two lines for a trail's start and end, or a single value with its unit. Values and units arrive
 * as finished parts, so nothing is calculated or converted here.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { TRAIL_END_GLYPH, TRAIL_START_GLYPH } from "@/map/markers/trailLook";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { resolveBrandColors } from "@/theme/transforms";
import { Text } from "@/ui/text/Text";
import { UnitRow } from "@/ui/text/UnitRow";
import type { RowDistances } from "./distances";
import { NAME_TEXT, scaledText, SMALL_TEXT } from "./metrics";
import { TrailStat } from "./TrailStat";

interface Props {
  /** Null without a position. */
  distances: RowDistances | null;
  textScale: number;
}

/** Distance to the pin, or to both ends of its trail. */
export function RowReadout({ distances, textScale }: Props) {
  const t = useT();
  const colors = useM3Colors();
  // Must come before the destructuring below, which would throw on null.
  if (!distances) {
    return (
      <Text
        style={[styles.unit, scaledText(SMALL_TEXT, textScale), { color: colors.onSurfaceVariant }]}
      >
        {t("home.noGps")}
      </Text>
    );
  }
  const { pin, start, end } = distances;
  const size = scaledText(NAME_TEXT, textScale);
  // Both ends are needed for the two lines; if either is missing, the distance to the pin is shown
  // instead.
  if (start && end) {
    const { trailStart, trailEnd } = resolveBrandColors(colors);
    return (
      <View>
        <TrailStat glyph={TRAIL_START_GLYPH} color={trailStart} {...start} textScale={textScale} />
        <TrailStat glyph={TRAIL_END_GLYPH} color={trailEnd} {...end} textScale={textScale} />
      </View>
    );
  }
  // Value and unit share one size and a common baseline, and differ in weight and colour.
  return (
    <UnitRow unit={pin.unit} style={styles.distance}>
      <Text style={[styles.value, size, { color: colors.onSurface }]}>{pin.value}</Text>
      <Text style={[styles.unit, size, { color: colors.onSurfaceVariant }]}>{pin.unit}</Text>
    </UnitRow>
  );
}

/**
 * Tabular figures are equally wide, so the value doesn't jitter while the distance changes.
 */
const styles = StyleSheet.create({
  distance: { flexDirection: "row", alignItems: "baseline", gap: 4 },
  value: { fontFamily: Fonts.medium, fontVariant: ["tabular-nums"] },
  unit: { fontFamily: Fonts.regular },
});
