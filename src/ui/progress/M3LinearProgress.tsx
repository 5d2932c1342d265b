/*
 * Moves a segment across a track again and again, for work of unknown length. `ProgressTrack`
 * measures the width and clips what lies outside it; the sweep turns a shared progress value from
 * 0 to 1 into an offset, so a new width doesn't restart the animation.
 */
import { useEffect } from "react";
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from "react-native-reanimated";
import { DIR } from "@/i18n/direction";
import { useM3Colors } from "@/theme/ThemeContext";
import { ProgressTrack } from "./ProgressTrack";

const INDICATOR_FRAC = 0.4;
/** Also animated with reduced motion: a still bar would look stuck. */
const reduceMotion = ReduceMotion.Never;
const SWEEP = { duration: 1100, easing: Easing.bezier(0.4, 0, 0.2, 1), reduceMotion };

interface Props {
  height?: number;
  color?: string;
  trackOpacity?: number;
}

/** Indeterminate progress bar. */
export function M3LinearProgress({ height = 4, color, trackOpacity = 0.24 }: Props) {
  const colors = useM3Colors();
  const fill = color ?? colors.primary;
  return (
    <ProgressTrack height={height} color={fill} trackOpacity={trackOpacity}>
      {(width) => <Sweep width={width} height={height} color={fill} />}
    </ProgressTrack>
  );
}

function Sweep({ width, height, color }: { width: number; height: number; color: string }) {
  const progress = useSharedValue(0);
  useEffect(() => {
    // -1 repeats without end, and `false` jumps back to 0 instead of reversing. The repeat takes
    // its own `reduceMotion`, besides the one in `SWEEP`.
    progress.set(withRepeat(withTiming(1, SWEEP), -1, false, undefined, reduceMotion));
  }, [progress]);
  // On a track of 200 the segment is 80 wide and its offset runs from -80 to 200, before `DIR` is
  // applied. It is out of sight at both ends, which hides the jump back.
  const place = useAnimatedStyle(() => ({
    transform: [
      {
        translateX: width * (-INDICATOR_FRAC + progress.get() * (1 + INDICATOR_FRAC)) * DIR,
      },
    ],
  }));
  return (
    <Animated.View
      style={[
        {
          width: width * INDICATOR_FRAC,
          height,
          borderRadius: height / 2,
          backgroundColor: color,
        },
        place,
      ]}
    />
  );
}
