/*
 * Wraps a `CoachSnackbar` in a slide and fade driven by one shared value, `progress`, from 0
 * (hidden) to 1 (shown). A press and the optional timeout take the same way out: `leave` animates
 * back to 0 and only then calls `onDismiss`, upon which the parent can unmount it.
 */
import { type ComponentProps, useEffect, useEffectEvent } from "react";
import { StyleSheet } from "react-native";
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";
import { CoachSnackbar } from "./CoachSnackbar";

/**
 * Negative is upwards: halfway through, at progress 0.5, the hint sits 4 px above its place.
 */
const SLIDE_PX = -8;
const ENTER = { duration: 200, easing: Easing.out(Easing.cubic) };
const LEAVE = { duration: 200, easing: Easing.in(Easing.cubic) };

interface Props extends Pick<
  ComponentProps<typeof CoachSnackbar>,
  "icon" | "iconSolid" | "message" | "showClose"
> {
  /** Called after the closing animation; not if the screen is left earlier. */
  onDismiss: () => void;
  /** Timeout after which it closes. */
  shownMs?: number;
}

/** A hint that slides in; a press closes it. */
export function SlidingCoach({ onDismiss, shownMs, ...content }: Props) {
  const progress = useSharedValue(0);
  const leave = () =>
    progress.set(
      withTiming(0, LEAVE, (finished) => {
        // A second press restarts the animation and ends the first one unfinished, so `onDismiss`
        // isn't called twice.
        if (finished) scheduleOnRN(onDismiss);
      }),
    );
  // Lets the timer use the latest `onDismiss` without restarting when the parent renders again.
  const timeOut = useEffectEvent(leave);
  useEffect(() => {
    progress.set(withTiming(1, ENTER));
    if (shownMs === undefined) return;
    const timer = setTimeout(() => timeOut(), shownMs);
    return () => clearTimeout(timer);
  }, [progress, shownMs]);
  const style = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{ translateY: SLIDE_PX * (1 - progress.get()) }],
  }));
  return (
    <Animated.View style={[styles.coach, style]}>
      <CoachSnackbar {...content} onPress={leave} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({ coach: { marginHorizontal: 16, marginBottom: 8 } });
