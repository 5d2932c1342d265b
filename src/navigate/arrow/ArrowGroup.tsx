/*
 * Lays the arc, the sonar rings, the arrow and the dot over each other in one box and moves them
 * as a unit. Rotation and sonar timing arrive as shared values, so they change without a render,
 * while the props set the targets of the fades. One style on the outer box combines fit, rotation,
 * visibility and the arrival fade; two inner styles cross-fade the arrow and the dot.
 */
import { useEffect } from "react";
import { StyleSheet } from "react-native";
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from "react-native-reanimated";
import { guidanceOpacity } from "@/navigate/arrival/arrivalFade";
import { useArrival } from "@/navigate/arrival/ArrivalProvider";
import { useM3Colors } from "@/theme/ThemeContext";
import { useTween } from "@/ui/useTween";
import { AimDot } from "./AimDot";
import { fitArrow, type ArrowRoom, NAV_ARROW_SIZE } from "./geometry";
import { InterferenceArrow } from "./InterferenceArrow";
import { SonarRings } from "./SonarRings";
import { UncertaintyArc } from "./UncertaintyArc";

const FIT_MS = 220;
const DOT_FADE = { duration: 250 };
/**
 * 67.2 px. A ring ends at 1 + 19/6 times its size, which is 280 px, a little wider than the
 * arrow's 240 px, before the group is scaled to fit.
 */
const SONAR_SIZE = NAV_ARROW_SIZE * 0.28;
const SONAR_LOOK = { stroke: 2.5, expand: 19 / 6 };

/**
 * Written by the owner and read here in animated styles, so the direction can change each frame
 * without rendering the tree.
 */
export interface ArrowMotion {
  rotationDeg: SharedValue<number>;
  sonarCycleMs: SharedValue<number>;
  sonarDuty: SharedValue<number>;
}

interface Props {
  motion: ArrowMotion;
  room: ArrowRoom;
  halfAngleDeg: number;
  isDotMode: boolean;
  /** Shows the glitch: the direction can't be trusted. */
  isDoubtful: boolean;
  isShown: boolean;
}

/** The arrow with its uncertainty arc; near the target, a dot with sonar rings replaces it. */
export function ArrowGroup({ motion, room, halfAngleDeg, isDotMode, isDoubtful, isShown }: Props) {
  const { primary } = useM3Colors();
  const { rotationDeg, sonarCycleMs, sonarDuty } = motion;
  const fit = fitArrow(room);
  const arrowFitScale = useSharedValue(fit.scale);
  const arrowFitOffset = useSharedValue(fit.offset);
  const shown = useSharedValue(0);
  // Runs from 0 (arrow) to 1 (dot). `asArrow` and `asDot` are derived from this one value, so
  // their opacities add up to 1 at every moment of the change.
  const dotProgress = useTween(isDotMode ? 1 : 0, DOT_FADE);

  // This effect has to stay above the one that raises `shown`, since effects run in the order of
  // their declaration. On the first run `shown` is still 0, so the fit is applied at once; the
  // same holds for changes while the group is fully hidden.
  useEffect(() => {
    // The first layout isn't animated.
    const place = (value: number) =>
      shown.get() > 0 ? withTiming(value, { duration: FIT_MS }) : value;
    arrowFitScale.set(place(fit.scale));
    arrowFitOffset.set(place(fit.offset));
  }, [fit.scale, fit.offset, arrowFitScale, arrowFitOffset, shown]);
  useEffect(() => {
    shown.set(withTiming(isShown ? 1 : 0, { duration: FIT_MS }));
  }, [isShown, shown]);

  const { arrivalProgress } = useArrival();
  // The order of the transforms matters: the shift comes before the rotation, so it stays vertical
  // on the screen. After the rotation it would follow the direction of the arrow. The arrival fade
  // acts on opacity and scale alike: at a progress of 0.15 both are halved, and from 0.3 on the
  // group is gone.
  const turn = useAnimatedStyle(() => {
    const fade = guidanceOpacity(arrivalProgress.get());
    return {
      opacity: shown.get() * fade,
      transform: [
        { translateY: arrowFitOffset.get() },
        { rotate: `${rotationDeg.get()}deg` },
        { scale: arrowFitScale.get() * fade },
      ],
    };
  });
  const asArrow = useAnimatedStyle(() => ({ opacity: 1 - dotProgress.get() }));
  const asDot = useAnimatedStyle(() => ({ opacity: dotProgress.get() }));
  // The arc lies outside the cross-fade, as its own angle decides whether it is visible. The
  // glitch is switched off in dot mode, where the arrow under it is faded out.
  return (
    <Animated.View aria-hidden testID="navigation-arrow" style={[styles.group, turn]}>
      <UncertaintyArc arrowSize={NAV_ARROW_SIZE} color={primary} halfAngleDeg={halfAngleDeg} />
      <Animated.View style={[StyleSheet.absoluteFill, asDot]}>
        <SonarRings
          {...SONAR_LOOK}
          active={isDotMode}
          color={primary}
          size={SONAR_SIZE}
          cycleMs={sonarCycleMs}
          duty={sonarDuty}
        />
      </Animated.View>
      <Animated.View style={asArrow}>
        <InterferenceArrow
          size={NAV_ARROW_SIZE}
          color={primary}
          active={isDoubtful && !isDotMode}
        />
      </Animated.View>
      <AimDot arrowSize={NAV_ARROW_SIZE} color={primary} style={asDot} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  group: {
    width: NAV_ARROW_SIZE,
    height: NAV_ARROW_SIZE,
    alignItems: "center",
    justifyContent: "center",
    pointerEvents: "none",
  },
});
