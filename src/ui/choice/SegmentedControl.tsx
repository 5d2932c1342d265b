/*
 * Lets the user choose one of several equally wide segments, with a highlight that slides behind
 * the chosen one. The owner holds the value: `press` reports a new one, and the highlight moves
 * once `value` has changed. The measured width gives the segment width, which sizes the highlight
 * and scales its shift. Until the first layout there is no highlight.
 */
import { useState } from "react";
import { Pressable, StyleSheet, View } from "react-native";
import Animated, { Easing, useAnimatedStyle } from "react-native-reanimated";
import { useT } from "@/i18n";
import { DIR } from "@/i18n/direction";
import { announce } from "@/platform/screenReader";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { selectedState } from "@/ui/buttons/PlatformPressable";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { ShrinkingText } from "@/ui/text/ShrinkingText";
import { Text } from "@/ui/text/Text";
import { useTween } from "@/ui/useTween";

const SLIDE = { duration: 200, easing: Easing.out(Easing.cubic) };
/**
 * Also enters the segment width and the highlight's position, which must agree.
 */
const PADDING = 6;
/** Extends the touch area of the segments to the control's full height. */
const TOUCH_MARGIN = { top: PADDING, bottom: PADDING };

interface Segment<Value extends string> {
  /**
   * Must be unique within the control, as it identifies the segment and serves as its React key.
   */
  value: Value;
  label: string;
  icon?: GlyphName;
  /**
   * Hidden from screen readers; to be spoken, it must be part of `a11yLabel`.
   */
  badge?: number | string;
  a11yLabel?: string;
}

interface Props<Value extends string> {
  segments: readonly Segment<Value>[];
  value: Value;
  onChange: (value: Value) => void;
  disabled?: boolean;
  /**
   * If given, segments of a disabled control still take presses and call this instead of
   * `onChange`.
   */
  onDisabledPress?: () => void;
  trackColor?: string;
  announceSelected?: boolean;
  /**
   * Hides the labels, which are still spoken.
   */
  iconOnly?: boolean;
}

/** Segmented control with a sliding highlight. */
export function SegmentedControl<Value extends string>({
  segments,
  value,
  onChange,
  disabled = false,
  onDisabledPress,
  trackColor,
  announceSelected = false,
  iconOnly = false,
}: Props<Value>) {
  const t = useT();
  const colors = useM3Colors();
  const [width, setWidth] = useState(0);
  // A width of 312 with three segments gives (312 - 12) / 3 = 100. Before the first layout the
  // result is negative, so the highlight waits for a width.
  const segmentWidth = (width - 2 * PADDING) / segments.length;
  // `findIndex` gives -1 for a value that no segment has; the highlight then rests on the first
  // segment.
  const selected = Math.max(
    0,
    segments.findIndex((segment) => segment.value === value),
  );
  const index = useTween(selected, SLIDE);
  // `index` takes fractions during the slide: with segments 100 wide, 1.5 shifts the highlight by
  // 150, to the left in right-to-left layouts.
  const indicator = useAnimatedStyle(() => ({
    transform: [{ translateX: index.get() * segmentWidth * DIR }],
  }));
  // One icon is enough to change all segments: labels are then cut off when too long, instead of
  // shrinking to fit.
  const anyIcon = segments.some((segment) => segment.icon);

  function press(segment: Segment<Value>) {
    // Comes before the comparison, so that a disabled control answers a press on its selected
    // segment, too.
    if (disabled) return onDisabledPress?.();
    if (segment.value === value) return;
    hapticTabSwitch();
    onChange(segment.value);
    announce(segment.a11yLabel || segment.label);
  }

  return (
    <View
      onLayout={(event) => setWidth(event.nativeEvent.layout.width)}
      style={[
        styles.track,
        { backgroundColor: trackColor ?? colors.surfaceContainerHigh, opacity: disabled ? 0.5 : 1 },
      ]}
    >
      {width > 0 && (
        <Animated.View
          aria-hidden
          style={[
            styles.indicator,
            { width: segmentWidth, backgroundColor: colors.primary },
            indicator,
          ]}
        />
      )}
      {segments.map((segment) => {
        const isSelected = segment.value === value;
        const color = isSelected ? colors.onPrimary : colors.onSurfaceVariant;
        const showsLabel = !iconOnly && segment.label !== "";
        // Compared with undefined, so that a badge of 0 is shown.
        const hasBadge = segment.badge !== undefined;
        const label = segment.a11yLabel || segment.label;
        // The segment is disabled for touches only if nobody handles disabled presses;
        // `aria-disabled` tells the state in both cases.
        return (
          <Pressable
            key={segment.value}
            role="button"
            {...selectedState(isSelected)}
            aria-disabled={disabled}
            disabled={disabled && !onDisabledPress}
            aria-label={isSelected && announceSelected ? t("a11y.selected", { label }) : label}
            onPress={() => press(segment)}
            hitSlop={TOUCH_MARGIN}
            style={[styles.segment, { gap: anyIcon && (showsLabel || hasBadge) ? 8 : 0 }]}
          >
            {segment.icon && (
              <FaIcon name={segment.icon} size={iconOnly ? 20 : 16} color={color} solid />
            )}
            {hasBadge && (
              <Text aria-hidden numberOfLines={1} style={[styles.text, { color }]}>
                · {segment.badge}
              </Text>
            )}
            {showsLabel &&
              (anyIcon ? (
                <Text numberOfLines={1} style={[styles.text, styles.label, { color }]}>
                  {segment.label}
                </Text>
              ) : (
                <ShrinkingText
                  room={segmentWidth}
                  minimumFontScale={0.75}
                  style={[styles.text, styles.label, { color }]}
                >
                  {segment.label}
                </ShrinkingText>
              ))}
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * The sizes depend on each other: 6 + 32 + 6 fills the track's height of 44, and the highlight's
 * radius of 16 is the track's 22 less the padding. The highlight is positioned absolutely, so it
 * needs the padding as its own offset.
 */
const styles = StyleSheet.create({
  track: { flexDirection: "row", height: 44, borderRadius: 22, padding: PADDING },
  indicator: { position: "absolute", top: PADDING, start: PADDING, height: 32, borderRadius: 16 },
  segment: {
    flex: 1,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    paddingHorizontal: 4,
    borderRadius: 16,
  },
  text: { fontFamily: Fonts.medium, fontSize: 14, lineHeight: 18 },
  label: { flexShrink: 1 },
});
