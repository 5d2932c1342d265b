import { useEffect } from "react";
import { StyleSheet } from "react-native";
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from "react-native-reanimated";
import { Fonts } from "@/theme/fonts";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { scaledText, SMALL_TEXT } from "./metrics";

const FADED = 0.45;
const BEAT = { duration: 650, easing: Easing.inOut(Easing.ease) };

interface Props {
  label: string;
  color: string;
  /** The end is near. */
  pulsing: boolean;
  glyph?: GlyphName;
  textScale?: number;
  iconScale?: number;
}

/** How long a pin still has. */
export function TempPinCountdown({
  label,
  color,
  pulsing,
  glyph = "hourglass-half",
  textScale = 1,
  iconScale = 1,
}: Props) {
  const opacity = useSharedValue(1);
  useEffect(() => {
    if (!pulsing) return;
    opacity.set(withRepeat(withTiming(FADED, BEAT), -1, true));
    return () => {
      cancelAnimation(opacity);
      opacity.set(1);
    };
  }, [pulsing, opacity]);
  const pulse = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <Animated.View style={[styles.line, pulse]}>
      <FaIcon name={glyph} size={11 * iconScale} color={color} solid />
      <Text numberOfLines={1} style={[styles.label, scaledText(SMALL_TEXT, textScale), { color }]}>
        {label}
      </Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: "row", alignItems: "center", gap: 6 },
  label: { fontFamily: Fonts.medium, flexShrink: 1 },
});
