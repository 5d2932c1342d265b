import { StyleSheet } from "react-native";
import Animated, { useAnimatedStyle, useDerivedValue } from "react-native-reanimated";
import { wholeDegrees } from "@/compass/lock/readout";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { LiveText } from "@/ui/text/LiveText";
import { useDial } from "./DialContext";
import { CANVAS_SIZE } from "./geometry";

/** The heading in small, while the middle of the dial tells about the locked bearing instead. */
export function LockedHeading() {
  const { onSurfaceVariant: color } = useM3Colors();
  const { heading, lockedBearing } = useDial();
  const text = useDerivedValue(() => `${wholeDegrees(heading.get())}°`);
  const style = useAnimatedStyle(() => ({ opacity: lockedBearing.get() === null ? 0 : 1 }));
  return (
    <Animated.View style={[styles.row, style]}>
      <LiveText text={text} style={[styles.text, { color }]} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: { position: "absolute", top: 110, width: CANVAS_SIZE, alignItems: "center" },
  text: {
    width: 52,
    height: 16,
    textAlign: "center",
    fontFamily: Fonts.semiBold,
    fontSize: 13,
    lineHeight: 16,
  },
});
