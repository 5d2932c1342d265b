import { StyleSheet, View } from "react-native";
import Animated, { type SharedValue, useAnimatedStyle } from "react-native-reanimated";
import Svg, { Path } from "react-native-svg";
import { useM3Colors } from "@/theme/ThemeContext";
import { M3_ARROW_PATH } from "@/ui/icons/M3Arrow";
import { useBackdropColor } from "./useBackdropColor";

export const FOLLOW_ARROW_BOX = 96;
const ARROW_SIZE = 54;
const PERSPECTIVE = 900;

interface Props {
  /** Clockwise from the top of the map; upwards while it isn't known. */
  heading: SharedValue<number>;
  /** Of the map, on which the arrow lies. */
  pitch: SharedValue<number>;
}

/** The user while the map follows them. */
export function FollowArrowPuck({ heading, pitch }: Props) {
  const { primary } = useM3Colors();
  const backdrop = useBackdropColor();
  const lie = useAnimatedStyle(() => ({
    transform: [
      { perspective: PERSPECTIVE },
      { rotateX: `${pitch.get()}deg` },
      { rotateZ: `${heading.get() || 0}deg` },
    ],
  }));
  return (
    <View aria-hidden style={styles.box}>
      <Animated.View style={lie}>
        <Svg width={ARROW_SIZE} height={ARROW_SIZE} viewBox="-10 -10 120 120">
          <Path
            d={M3_ARROW_PATH}
            fill={backdrop}
            stroke={backdrop}
            strokeWidth={14}
            strokeLinejoin="round"
          />
          <Path d={M3_ARROW_PATH} fill={primary} />
        </Svg>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    width: FOLLOW_ARROW_BOX,
    height: FOLLOW_ARROW_BOX,
    alignItems: "center",
    justifyContent: "center",
    pointerEvents: "none",
  },
});
