/*
 * Text lines from which the weather cards build their columns: a caption, a large value, its
 * meaning and a small note, centred by a stack. Each line takes its default colour from the theme,
 * and the three numbered lines let the caller replace it. The lines hold no state and know nothing
 * of weather, so callers pass in text that is already formatted and translated.
 */
import type { ReactNode } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { faintColor } from "@/theme/faintColor";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { ShrinkingText } from "@/ui/text/ShrinkingText";
import { Text } from "@/ui/text/Text";

/**
 * Children are plain strings here, so a caller has to join or format its parts before passing
 * them.
 */
interface LineProps {
  children: string;
  /** Replaces the default colour. */
  color?: string;
}

/**
 * Value and unit share these limits. At 0.6 the 26 point value can go down to 15.6 and the 15
 * point unit to 9. The system's font size setting is ignored for both, as enlarged figures would
 * soon outgrow the column.
 */
const SHRINKING = { minimumFontScale: 0.6, allowFontScaling: false } as const;

/** The main value. To fit the card its unit shrinks, or the value itself if it has none. */
export function CardLine1({
  children,
  color,
  unit,
  icon,
}: LineProps & { unit?: string; icon?: ReactNode }) {
  const colors = useM3Colors();
  const { width } = useWindowDimensions();
  // With a unit the value gets flexShrink 0, so the unit beside it gives up the width. Without one
  // the value gets 1 and shrinks itself. An empty unit counts as none.
  return (
    <View style={styles.line1}>
      {icon}
      <View style={styles.figures}>
        <ShrinkingText
          {...SHRINKING}
          room={width}
          style={[styles.value, { color: color ?? colors.onSurface, flexShrink: unit ? 0 : 1 }]}
        >
          {children}
        </ShrinkingText>
        {unit ? (
          <ShrinkingText
            {...SHRINKING}
            room={width}
            style={[styles.unit, { color: colors.onSurfaceVariant }]}
          >
            {unit}
          </ShrinkingText>
        ) : null}
      </View>
    </View>
  );
}

/** Second line of a weather card: what its figure means, such as "Light breeze". */
export function CardLine2({ children, color, icon }: LineProps & { icon?: ReactNode }) {
  // The colour applies to the words only; an icon has to bring its own.
  const colors = useM3Colors();
  return (
    <View style={styles.line2}>
      {icon}
      <Text numberOfLines={3} style={[styles.meaning, { color: color ?? colors.onSurface }]}>
        {children}
      </Text>
    </View>
  );
}

/** An additional line in small type. */
export function CardLine3({ children, color, unit }: LineProps & { unit?: string }) {
  const colors = useM3Colors();
  // The unit is nested in the same text, so it wraps with the words and counts towards the two
  // lines.
  return (
    <Text numberOfLines={2} style={[styles.line3, { color: color ?? colors.onSurfaceVariant }]}>
      {children}
      {unit && <Text style={{ color: faintColor(colors) }}> {unit}</Text>}
    </Text>
  );
}

/** A caption above the value. */
export function CardLabel({ children }: { children: string }) {
  const colors = useM3Colors();
  return (
    <Text numberOfLines={2} style={[styles.label, { color: colors.onSurfaceVariant }]}>
      {children}
    </Text>
  );
}

/** A column of centred lines. */
export function CardStack({ children }: { children: ReactNode }) {
  return <View style={styles.stack}>{children}</View>;
}

/**
 * React Native doesn't shrink flex items by default. The maxWidth of the rows and the flexShrink
 * of their contents work together: without them a long text would run past the column instead of
 * wrapping or shrinking.
 */
const styles = StyleSheet.create({
  stack: { alignItems: "center" },
  line1: { maxWidth: "100%", flexDirection: "row", alignItems: "center", gap: 6 },
  figures: { flexShrink: 1, flexDirection: "row", alignItems: "baseline", gap: 3 },
  value: { fontFamily: Fonts.bold, fontSize: 26, lineHeight: 32 },
  unit: { flexShrink: 1, fontFamily: Fonts.medium, fontSize: 15 },
  line2: { maxWidth: "100%", flexDirection: "row", alignItems: "center", gap: 5, marginTop: 2 },
  meaning: {
    flexShrink: 1,
    textAlign: "center",
    fontFamily: Fonts.medium,
    fontSize: 13,
    lineHeight: 18,
  },
  line3: { textAlign: "center", fontFamily: Fonts.medium, fontSize: 11, lineHeight: 16 },
  label: {
    textAlign: "center",
    fontFamily: Fonts.semiBold,
    fontSize: 11,
    lineHeight: 15,
    letterSpacing: 0.3,
  },
});
