/*
 * Draws an on/off switch whose colours, thumb size and thumb position all derive from one animated
 * `progress`, 0 for off and 1 for on. A press starts the slide at once and then asks the owner for
 * the new value. The owner's `value` decides where the thumb ends up. Without a change handler,
 * only the drawing is rendered.
 */
import { useReducer } from "react";
import { Pressable, StyleSheet } from "react-native";
import Animated, {
  interpolate,
  interpolateColor,
  useAnimatedStyle,
  withTiming,
} from "react-native-reanimated";
import { DIR } from "@/i18n/direction";
import { hintProps } from "@/platform/spokenHint";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { useTween } from "@/ui/useTween";

const TRACK_WIDTH = 52;
const TRACK_HEIGHT = 32;
const TRACK_BORDER = 2;
const TRACK_PADDING = 4;
const THUMB_SIZE_OFF = 22;
const THUMB_SIZE_ON = 24;
const SLIDE = { duration: 200 };
/**
 * Makes the touch area 6 + 32 + 6 = 44 high.
 */
const TOUCH_MARGIN = { top: 6, bottom: 6 };

/** The thumb's centre from the track's inner leading edge. */
const CENTER_OFF = TRACK_PADDING + THUMB_SIZE_OFF / 2 - TRACK_BORDER;
/**
 * With these sizes the centre moves from 4 + 11 - 2 = 13 to 52 - 4 - 12 - 2 = 34. The border is
 * subtracted because children are laid out inside it.
 */
const CENTER_ON = TRACK_WIDTH - TRACK_PADDING - THUMB_SIZE_ON / 2 - TRACK_BORDER;

interface Props {
  value: boolean;
  /** If absent, the switch is read-only. */
  onValueChange?: (value: boolean) => void;
  /**
   * Like the label and the hint, it has an effect only together with `onValueChange`.
   */
  disabled?: boolean;
  accessibilityLabel?: string;
  accessibilityHint?: string;
}

export function M3Switch({
  value,
  onValueChange,
  disabled = false,
  accessibilityLabel,
  accessibilityHint,
}: Props) {
  const colors = useM3Colors();
  // Counts presses because a refused change leaves `value` as it was; the count is then the only
  // input of `useTween` that differs.
  const [presses, countPress] = useReducer((count: number) => count + 1, 0);
  // After a press, the thumb slides back if the owner refuses the change.
  const progress = useTween(value ? 1 : 0, SLIDE, presses);

  const track = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(
      progress.get(),
      [0, 1],
      [colors.surfaceContainerHighest, colors.primary],
    ),
    borderColor: interpolateColor(progress.get(), [0, 1], [colors.outline, colors.primary]),
  }));
  // The layout puts the thumb's leading edge at zero, so half the size is taken off the centre.
  // Halfway, size 23 and centre 23.5 give a shift of 12, which `DIR` turns round in right-to-left
  // layouts.
  const thumb = useAnimatedStyle(() => {
    const size = interpolate(progress.get(), [0, 1], [THUMB_SIZE_OFF, THUMB_SIZE_ON]);
    const center = interpolate(progress.get(), [0, 1], [CENTER_OFF, CENTER_ON]);
    return {
      width: size,
      height: size,
      backgroundColor: interpolateColor(progress.get(), [0, 1], [colors.outline, colors.onPrimary]),
      transform: [{ translateX: (center - size / 2) * DIR }],
    };
  });

  // The glyph follows `value`, not `progress`, so it changes with the owner's answer and not
  // during the slide.
  const face = (
    <Animated.View aria-hidden style={[styles.track, track]}>
      <Animated.View style={[styles.thumb, thumb]}>
        {value ? (
          <FaIcon name="check" size={12} color={colors.primary} solid />
        ) : (
          <FaIcon name="xmark" size={10} color={colors.surfaceContainerHighest} solid />
        )}
      </Animated.View>
    </Animated.View>
  );
  // The bare drawing is hidden from screen readers, so whatever surrounds a read-only switch has
  // to tell its state.
  if (!onValueChange) return face;
  return (
    <Pressable
      role="switch"
      aria-checked={value}
      aria-disabled={disabled}
      aria-label={accessibilityLabel}
      {...hintProps(accessibilityHint)}
      disabled={disabled}
      hitSlop={TOUCH_MARGIN}
      onPress={() => {
        hapticTabSwitch();
        // Starts towards the opposite side without waiting for the owner to render.
        progress.set(withTiming(value ? 0 : 1, SLIDE));
        onValueChange(!value);
        countPress();
      }}
      style={({ pressed }) => [
        styles.touchable,
        pressed && styles.pressed,
        disabled && styles.disabled,
      ]}
    >
      {face}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  touchable: { borderRadius: TRACK_HEIGHT / 2, outlineOffset: -TRACK_BORDER },
  pressed: { opacity: 0.8 },
  disabled: { opacity: 0.38 },
  track: {
    width: TRACK_WIDTH,
    height: TRACK_HEIGHT,
    borderRadius: TRACK_HEIGHT / 2,
    borderWidth: TRACK_BORDER,
    justifyContent: "center",
    alignItems: "flex-start",
    // Below the focus ring.
    zIndex: -1,
  },
  thumb: {
    borderRadius: THUMB_SIZE_ON / 2,
    alignItems: "center",
    justifyContent: "center",
  },
});
