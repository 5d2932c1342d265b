/*
 * Shows a glyph and a one-line label in the same colour, both inside one animated view so that
 * they fade together. The caller supplies the finished text and decides whether it pulses.
 */
import { StyleSheet } from "react-native";
import Animated from "react-native-reanimated";
import { Fonts } from "@/theme/fonts";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { usePulse } from "@/ui/usePulse";
import { scaledText, SMALL_TEXT } from "./metrics";

const PULSE = { faded: 0.45, halfBeatMs: 650 };

interface Props {
  label: string;
  color: string;
  /** Pulses when little time is left. */
  pulsing: boolean;
  glyph?: GlyphName;
  textScale?: number;
  /**
   * Separate from `textScale`, so the glyph can grow alone: 2 makes it 22 while the text stays at
   * 14.
   */
  iconScale?: number;
}

/** Remaining time of a temporary or trashed pin. */
export function TempPinCountdown({
  label,
  color,
  pulsing,
  glyph = "hourglass-half",
  textScale = 1,
  iconScale = 1,
}: Props) {
  // Called on every render with the flag as an argument, because a hook can't be called
  // conditionally.
  const pulse = usePulse(pulsing, PULSE.faded, PULSE.halfBeatMs);
  return (
    <Animated.View style={[styles.line, pulse]}>
      <FaIcon name={glyph} size={11 * iconScale} color={color} solid />
      <Text numberOfLines={1} style={[styles.label, scaledText(SMALL_TEXT, textScale), { color }]}>
        {label}
      </Text>
    </Animated.View>
  );
}

/**
 * `flexShrink` lets a long label be cut off within the row instead of running past its edge.
 */
const styles = StyleSheet.create({
  line: { flexDirection: "row", alignItems: "center", gap: 6 },
  label: { fontFamily: Fonts.medium, flexShrink: 1 },
});
