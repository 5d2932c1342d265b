/*
 * Turns touches, keys and screen reader actions into stepped values and draws the result. All
 * input ends in `report`, which passes on a value only if it differs from the last one reported.
 * The value itself belongs to the owner: the drawing follows the `value` prop, while `last`
 * carries the newest value through a touch. Positions come from the slider geometry functions,
 * which need the measured width, so nothing is drawn before the first layout.
 */
import { useRef, useState } from "react";
import { type GestureResponderEvent, StyleSheet, View, type ViewStyle } from "react-native";
import { IS_RTL } from "@/i18n/direction";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { secondaryBorder } from "@/ui/buttons/secondaryBorder";
import { SheetGestureArea } from "@/ui/sheet/SheetGestureArea";
import { useTouchX } from "@/ui/useTouchX";
import {
  sliderDots,
  sliderPosition,
  sliderSegments,
  type TrackSegment,
  sliderValueAfter,
  sliderValueAt,
} from "./sliderGeometry";

interface Props {
  /** Controlled value. */
  value: number;
  /**
   * Called during the touch, once for each change of value, not for each movement.
   */
  onChange: (value: number) => void;
  /**
   * The defaults give 21 values, from -10 to 10.
   */
  min?: number;
  max?: number;
  step?: number;
  /**
   * Called before the first `onChange` of a touch, key step or screen reader step.
   */
  onSlidingStart?: () => void;
  /** Called with the final value when the touch ends. */
  onSlidingComplete?: (value: number) => void;
  accessibilityLabel?: string;
  /** Accessibility text of the value. */
  accessibilityValueText?: string;
}

/** Discrete slider; the track is filled from zero to the thumb. */
export function M3Slider({
  value,
  onChange,
  min = -10,
  max = 10,
  step = 1,
  onSlidingStart,
  onSlidingComplete,
  accessibilityLabel,
  accessibilityValueText,
}: Props) {
  const colors = useM3Colors();
  const [width, setWidth] = useState(0);
  // The value last reported. The end of a touch reads it here, because `value` may not have been
  // rendered anew since the last move.
  const last = useRef(value);
  const { startTouch, touchX } = useTouchX();
  const range = { min, max, step };

  function report(next: number) {
    // Moves within one step stop here, so there is one haptic and one `onChange` per step.
    if (next === last.current) return;
    last.current = next;
    hapticTabSwitch();
    onChange(next);
  }
  function touch(event: GestureResponderEvent) {
    const x = touchX(event);
    // Geometry counts from the leading edge, so right-to-left layouts mirror the touch: with a
    // width of 300, x = 60 becomes 240.
    report(sliderValueAt(IS_RTL ? width - x : x, range, width));
  }
  /** A step by key or screen reader counts as a complete touch. */
  function order(name: string): boolean {
    // Null means that the name is no order for the slider; the false result then leaves the key to
    // the browser.
    const next = sliderValueAfter(name, value, range, IS_RTL);
    if (next === null) return false;
    // Steps start from the owner's value, which may have changed since the last touch. If `next`
    // equals it, `report` does nothing, but start and completion are still called.
    last.current = value;
    onSlidingStart?.();
    report(next);
    onSlidingComplete?.(next);
    return true;
  }

  return (
    <SheetGestureArea>
      <View
        accessible
        focusable
        accessibilityRole="adjustable"
        accessibilityLabel={accessibilityLabel}
        aria-valuemin={min}
        aria-valuemax={max}
        aria-valuenow={value}
        aria-valuetext={accessibilityValueText}
        accessibilityActions={[{ name: "increment" }, { name: "decrement" }]}
        onAccessibilityAction={(event) => order(event.nativeEvent.actionName)}
        onKeyDown={(event) => {
          // Only keys that the slider has used lose their default effect, such as scrolling the
          // page; Tab still moves the focus.
          if (order(event.nativeEvent.key)) event.preventDefault();
        }}
        onLayout={(event) => setWidth(event.nativeEvent.layout.width)}
        onStartShouldSetResponder={() => true}
        onMoveShouldSetResponder={() => true}
        onResponderTerminationRequest={() => false}
        onResponderGrant={(event) => {
          // Set before `touch`, so that the first position is compared with the owner's present
          // value. A tap on the present value thus reports no change, but still completes.
          last.current = value;
          onSlidingStart?.();
          startTouch(event);
          touch(event);
          // Keeps Android's scroll views from taking the touch.
          return true;
        }}
        onResponderMove={touch}
        onResponderRelease={() => onSlidingComplete?.(last.current)}
        onResponderTerminate={() => onSlidingComplete?.(last.current)}
        style={[styles.control, HELD_TOUCH]}
      >
        {width > 0 && (
          <View style={styles.drawing}>
            {sliderSegments(value, range, width).map((segment) => (
              <View
                key={segment.end ?? "filled"}
                style={[
                  styles.segment,
                  segmentShape(segment),
                  { backgroundColor: segment.active ? colors.primary : colors.secondaryContainer },
                  !segment.active && secondaryBorder(colors),
                ]}
              />
            ))}
            {sliderDots(value, range, width).map((dot) => (
              <View
                key={dot.value}
                style={[
                  styles.dot,
                  { start: dot.x - DOT / 2 },
                  dot.active
                    ? { backgroundColor: colors.onPrimary, opacity: 0.5 }
                    : { backgroundColor: colors.onSurfaceVariant, opacity: 0.4 },
                ]}
              />
            ))}
            <View
              style={[
                styles.thumb,
                {
                  start: sliderPosition(value, range, width) - THUMB_WIDTH / 2,
                  backgroundColor: colors.primary,
                },
              ]}
            />
          </View>
        )}
      </View>
    </SheetGestureArea>
  );
}

const DOT = 4;
const THUMB_WIDTH = 4;
const OUTER_RADIUS = 8;
const INNER_RADIUS = 4;

/** Keeps browsers from scrolling while the slider is dragged. */
const HELD_TOUCH = { touchAction: "none" } as ViewStyle;

/**
 * The track's outer ends get the larger radius and the edges beside the thumb the smaller one; a
 * segment without `end` has small corners on both sides. Start and end properties mirror
 * themselves in right-to-left layouts.
 */
function segmentShape({ from, to, end }: TrackSegment): ViewStyle {
  const startRadius = end === "start" ? OUTER_RADIUS : INNER_RADIUS;
  const endRadius = end === "end" ? OUTER_RADIUS : INNER_RADIUS;
  return {
    start: from,
    width: to - from,
    borderTopStartRadius: startRadius,
    borderBottomStartRadius: startRadius,
    borderTopEndRadius: endRadius,
    borderBottomEndRadius: endRadius,
  };
}

/**
 * Segments, dots and thumb share the middle line of the 44 high control: 14 + 16 / 2, 20 + 4 / 2
 * and 7 + 30 / 2 are all 22. Change a height and its `top` together.
 */
const styles = StyleSheet.create({
  control: { height: 44 },
  /** Children take no touches, so that positions are relative to the control. */
  drawing: { ...StyleSheet.absoluteFill, pointerEvents: "none" },
  segment: { position: "absolute", top: 14, height: 16 },
  dot: { position: "absolute", top: 20, width: DOT, height: DOT, borderRadius: DOT / 2 },
  thumb: { position: "absolute", top: 7, width: THUMB_WIDTH, height: 30, borderRadius: 2 },
});
