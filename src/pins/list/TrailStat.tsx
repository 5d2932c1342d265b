/*
 * Lays out a glyph, a value and an optional unit in one line, all scaled by `textScale`.
 * `WalkStat` builds on it for figures that may be missing, and the rows spread distance parts
 * straight into its props.
 */
import { StyleSheet, View } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { UnitRow } from "@/ui/text/UnitRow";
import { scaledText, SMALL_TEXT } from "./metrics";

interface Props {
  glyph: GlyphName;
  color: string;
  value: string;
  /**
   * Undefined and an empty string both leave out the unit text, as for a nearby trail end, whose
   * value is a word.
   */
  unit?: string;
  emphasized?: boolean;
  /**
   * Replaces the colour of the value alone; glyph and unit keep theirs.
   */
  valueColor?: string;
  textScale: number;
}

/** One figure of a trail, with its glyph. */
export function TrailStat({
  glyph,
  color,
  value,
  unit,
  emphasized = false,
  valueColor,
  textScale,
}: Props) {
  const colors = useM3Colors();
  // Shared by value and unit so that their lines match. A scale of 0.88 gives a font size of 12.32
  // and a line height of 17.6; the glyph is scaled from 14 as well.
  const size = scaledText(SMALL_TEXT, textScale);
  return (
    <View style={styles.stat}>
      <FaIcon name={glyph} size={14 * textScale} color={color} solid style={styles.glyph} />
      <UnitRow unit={unit ?? ""} style={styles.figure}>
        <Text
          numberOfLines={1}
          style={[
            size,
            {
              fontFamily: emphasized ? Fonts.semiBold : Fonts.medium,
              color: valueColor ?? colors.onSurface,
            },
          ]}
        >
          {value}
        </Text>
        {unit ? (
          <Text numberOfLines={1} style={[size, styles.unit, { color: colors.onSurfaceVariant }]}>
            {unit}
          </Text>
        ) : null}
      </UnitRow>
    </View>
  );
}

const styles = StyleSheet.create({
  stat: { flexDirection: "row", alignItems: "center", gap: 4 },
  figure: { flexDirection: "row", alignItems: "center", gap: 4 },
  glyph: { marginEnd: 2 },
  unit: { fontFamily: Fonts.regular },
});
