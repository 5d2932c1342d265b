/*
 * Derives the text from the heading and hands it to `LiveText` as a shared value, so a turn of the
 * phone needs no render. The row stays mounted and is hidden by its opacity alone, so a new lock
 * shows the current heading at once.
 */
import { StyleSheet } from "react-native";
import Animated, { useAnimatedStyle, useDerivedValue } from "react-native-reanimated";
import { formatBearingText } from "@/compass/lock/readout";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { LiveText } from "@/ui/text/LiveText";
import { useDial } from "./DialContext";
import { CANVAS_SIZE } from "./geometry";

const DEGREE_READOUT_FONT_SIZE = 13;
const DEGREE_READOUT_LINE_HEIGHT = 16;

/** The heading in small type while a bearing is locked. */
export function LockedHeading() {
  const { onSurfaceVariant: color } = useM3Colors();
  const { heading, declinationOffset, lockedBearing } = useDial();
  const text = useDerivedValue(() => formatBearingText(heading.get() + declinationOffset.get()));
  // Compared with null because 0 is a valid bearing: a lock on north must show the row too.
  const style = useAnimatedStyle(() => ({ opacity: lockedBearing.get() === null ? 0 : 1 }));
  return (
    <Animated.View style={[styles.row, style]}>
      <LiveText text={text} style={[styles.text, { color }]} />
    </Animated.View>
  );
}

/**
 * The row spans the canvas to center a text box whose width doesn't change with the digits.
 */
const styles = StyleSheet.create({
  row: { position: "absolute", top: 110, width: CANVAS_SIZE, alignItems: "center" },
  text: {
    width: 52,
    height: DEGREE_READOUT_LINE_HEIGHT,
    textAlign: "center",
    fontFamily: Fonts.semiBold,
    fontSize: DEGREE_READOUT_FONT_SIZE,
    lineHeight: DEGREE_READOUT_LINE_HEIGHT,
  },
});
