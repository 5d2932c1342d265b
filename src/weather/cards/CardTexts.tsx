/*
 * Text pieces for the weather cards: a caption, a large figure or wording, its meaning and a small
 * note, with a column to centre them. Colours come from the theme and can't be replaced by the
 * caller; only icons bring their own. The large texts ignore the system's font size setting, while
 * the smaller ones follow the default of Text and may wrap.
 */
import type { ReactNode } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { ShrinkingText } from "@/ui/text/ShrinkingText";
import { Text } from "@/ui/text/Text";

/**
 * Children may be any node, so a caller can nest styled text inside a line.
 */
interface LineProps {
  children: ReactNode;
  icon?: ReactNode;
}

/** The figure that a card is about. */
export function CardFigure({ children, icon, unit }: LineProps & { unit?: string }) {
  const colors = useM3Colors();
  // Figure and unit form one text with a single line, so they share a baseline and are cut off
  // together if the column is too narrow. The leading space in the unit's string separates the
  // two.
  return (
    <View style={styles.figureLine}>
      {icon}
      <Text
        numberOfLines={1}
        allowFontScaling={false}
        style={[styles.figure, { color: colors.onSurface }]}
      >
        {children}
        {unit ? (
          <Text allowFontScaling={false} style={[styles.unit, { color: colors.onSurfaceVariant }]}>
            {` ${unit}`}
          </Text>
        ) : null}
      </Text>
    </View>
  );
}

/** A value in words, such as a duration. */
export function CardWording({ children }: { children: string }) {
  // Words can be much longer than a figure, so this text shrinks where CardFigure would cut off.
  // Its 26 points can go down to 0.6 of that, which is 15.6.
  const colors = useM3Colors();
  const { width } = useWindowDimensions();
  return (
    <View style={styles.figureLine}>
      <ShrinkingText
        room={width}
        minimumFontScale={0.6}
        allowFontScaling={false}
        style={[styles.figure, { color: colors.onSurface }]}
      >
        {children}
      </ShrinkingText>
    </View>
  );
}

/** What the figure means. */
export function CardMeaning({ children, icon }: LineProps) {
  const colors = useM3Colors();
  // The icon stays beside the text and is centred on its height, even when the words wrap to two
  // or three lines.
  return (
    <View style={styles.meaningLine}>
      {icon}
      <Text numberOfLines={3} style={[styles.meaning, { color: colors.onSurface }]}>
        {children}
      </Text>
    </View>
  );
}

/** An additional line in small type. */
export function CardNote({ children }: { children: ReactNode }) {
  const colors = useM3Colors();
  return (
    <Text numberOfLines={2} style={[styles.note, { color: colors.onSurfaceVariant }]}>
      {children}
    </Text>
  );
}

export function CardLabel({ children }: { children: ReactNode }) {
  const colors = useM3Colors();
  return (
    <Text numberOfLines={2} style={[styles.label, { color: colors.onSurfaceVariant }]}>
      {children}
    </Text>
  );
}

/** A column of a card's texts. */
export function CardColumn({ children }: { children: ReactNode }) {
  // Centring lets each line keep its own width, which is why the rows below set a maxWidth of
  // 100%.
  return <View style={styles.column}>{children}</View>;
}

/**
 * The figure style serves both CardFigure and CardWording, so a change of its size affects both.
 * Its flexShrink lets the text give way to an icon in the same row.
 */
const styles = StyleSheet.create({
  column: { alignItems: "center" },
  figureLine: { maxWidth: "100%", flexDirection: "row", alignItems: "center", gap: 6 },
  figure: { flexShrink: 1, fontFamily: Fonts.bold, fontSize: 26, lineHeight: 32 },
  unit: { fontFamily: Fonts.medium, fontSize: 15 },
  meaningLine: {
    flexDirection: "row",
    alignItems: "center",
    gap: 5,
    maxWidth: "100%",
    marginTop: 2,
  },
  meaning: {
    flexShrink: 1,
    textAlign: "center",
    fontFamily: Fonts.medium,
    fontSize: 13,
    lineHeight: 18,
  },
  note: { textAlign: "center", fontFamily: Fonts.medium, fontSize: 11, lineHeight: 16 },
  label: {
    textAlign: "center",
    fontFamily: Fonts.semiBold,
    fontSize: 11,
    lineHeight: 15,
    letterSpacing: 0.3,
  },
});
