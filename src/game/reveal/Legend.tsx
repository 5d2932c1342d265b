/*
 * Draws the small panels that lie over the map of a guess: the legend, which pairs each line's
 * colour with a name, and the note about curved lines. Both use the same panel and line swatch,
 * and take their line colours from the same hook as the lines on the map, so they match.
 */
import type { ReactNode } from "react";
import { type StyleProp, StyleSheet, View, type ViewStyle } from "react-native";
import { useT } from "@/i18n";
import { labelled } from "@/i18n/listed";
import { useBackdropColor } from "@/map/markers/useBackdropColor";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { useRevealColors } from "./useRevealColors";

const EDGE = 8;

interface Props {
  targetName: string;
  /** How far off the guess was. */
  guessLabel: string | undefined;
}

/** Legend of the two lines. */
export function Legend({ targetName, guessLabel }: Props) {
  const t = useT();
  const { onSurface: labelColor } = useM3Colors();
  const { guess, target } = useRevealColors();
  const yours = t("guess.mapLegendGuess");
  return (
    <Panel style={styles.legend}>
      <LegendRow color={target} label={targetName} labelColor={labelColor} />
      <LegendRow
        color={guess}
        label={guessLabel ? labelled(yours, guessLabel) : yours}
        labelColor={labelColor}
        dashed
      />
    </Panel>
  );
}

/** Explains why a great circle looks curved; `bottom` is the covered height. */
export function CurveNote({ bottom }: { bottom: number }) {
  const t = useT();
  const { onSurfaceVariant: color } = useM3Colors();
  const { target } = useRevealColors();
  // Sits above the covered part: with 100 px covered, the note's lower edge is 108 px from the
  // bottom.
  return (
    <Panel style={[styles.note, { bottom: bottom + EDGE }]}>
      <LineSwatch color={target} />
      <Text style={[styles.noteText, { color }]}>{t("guess.mapCurveNote")}</Text>
    </Panel>
  );
}

/**
 * The suffix E6 is the alpha channel, 230 of 255 or about 90%, so the backdrop colour must be a
 * six-digit hex string. The background comes last in the list and wins over one in `style`.
 */
function Panel({ style, children }: { style: StyleProp<ViewStyle>; children: ReactNode }) {
  return (
    <View style={[styles.panel, style, { backgroundColor: `${useBackdropColor()}E6` }]}>
      {children}
    </View>
  );
}

interface RowProps {
  color: string;
  label: string;
  labelColor: string;
  dashed?: boolean;
}

/**
 * A name too long for the label's maximum width is cut to one line.
 */
function LegendRow({ color, label, labelColor, dashed }: RowProps) {
  return (
    <View style={styles.row}>
      <LineSwatch color={color} dashed={dashed} />
      <Text numberOfLines={1} style={[styles.label, { color: labelColor }]}>
        {label}
      </Text>
    </View>
  );
}

/**
 * Three dashes of 4.4 fill 13.2 of the swatch's 22, and the remaining 8.8 makes two gaps of 4.4,
 * as wide as the dashes. A solid line is one piece of the full width.
 */
function LineSwatch({ color, dashed = false }: Pick<RowProps, "color" | "dashed">) {
  const piece = { backgroundColor: color, width: dashed ? 4.4 : 22 };
  return (
    <View style={styles.swatch}>
      {(dashed ? [0, 1, 2] : [0]).map((index) => (
        <View key={index} style={[styles.piece, piece]} />
      ))}
    </View>
  );
}

/**
 * Panels let touches through to the map. The legend is anchored only at the start and is as wide
 * as its content; the note is anchored at both sides and stretches between them. Start and end
 * follow the writing direction.
 */
const styles = StyleSheet.create({
  panel: {
    position: "absolute",
    start: EDGE,
    borderRadius: 8,
    paddingHorizontal: 8,
    paddingVertical: 6,
    pointerEvents: "none",
  },
  legend: { top: EDGE, gap: 4 },
  note: { end: EDGE, flexDirection: "row", alignItems: "center", gap: 8 },
  noteText: { flex: 1, fontFamily: Fonts.regular, fontSize: 11, lineHeight: 15 },
  row: { flexDirection: "row", alignItems: "center", gap: 6 },
  // Leaves room for the arrow in the corner of the map.
  label: { maxWidth: 165, fontFamily: Fonts.medium, fontSize: 11, lineHeight: 15 },
  swatch: { width: 22, flexDirection: "row", justifyContent: "space-between" },
  piece: { height: 3, borderRadius: 1.5 },
});
