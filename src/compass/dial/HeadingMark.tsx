import { type StyleProp, StyleSheet, View, type ViewStyle } from "react-native";
import Animated, { type SharedValue, useAnimatedStyle } from "react-native-reanimated";
import { useM3Colors } from "@/theme/ThemeContext";
import { M3Arrow } from "@/ui/icons/M3Arrow";
import { useCardinalPop, useNearNorthProgress } from "./useHeadingMark";
import { northColor } from "./northColor";

const LINE = { width: 3, height: 14, borderRadius: 1.5 };
const CARET_SIZE = 16;

interface Props {
  heading: SharedValue<number>;
  /** Between the line and the caret below it. */
  gap: number;
  style?: StyleProp<ViewStyle>;
}

/** The line and the caret under which the heading is read, on the dial and on the strip. */
export function HeadingMark({ heading, gap, style }: Props) {
  const colors = useM3Colors();
  const north = useNearNorthProgress(heading);
  const pop = useCardinalPop(heading);
  const fade = useAnimatedStyle(() => ({ opacity: north.get() }));
  const scale = useAnimatedStyle(() => ({ transform: [{ scale: pop.get() }] }));
  const red = northColor(colors);
  return (
    <View aria-hidden style={[styles.mark, { gap }, style]}>
      <View style={[LINE, { backgroundColor: colors.primary }]}>
        <Animated.View style={[LINE, { backgroundColor: red }, fade]} />
      </View>
      <Animated.View style={scale}>
        <M3Arrow size={CARET_SIZE} color={colors.primary} />
        <Animated.View style={[StyleSheet.absoluteFill, fade]}>
          <M3Arrow size={CARET_SIZE} color={red} />
        </Animated.View>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  mark: { position: "absolute", width: CARET_SIZE, alignItems: "center", pointerEvents: "none" },
});
