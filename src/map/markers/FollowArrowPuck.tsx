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
  /** Degrees clockwise from the top of the screen; points up while NaN. */
  heading: SharedValue<number>;
  /** Pitch of the map in degrees; the arrow lies flat on it. */
  pitch: SharedValue<number>;
}

/** Arrow for the user while the map follows them. */
export function FollowArrowPuck({ heading, pitch }: Props) {
  const { primary } = useM3Colors();
  const backdrop = useBackdropColor();
  const tilt = useAnimatedStyle(() => ({
    transform: [
      { perspective: PERSPECTIVE },
      { rotateX: `${pitch.get()}deg` },
      { rotateZ: `${heading.get() || 0}deg` },
    ],
  }));
  return (
    <View aria-hidden style={styles.box}>
      <Animated.View style={tilt}>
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
