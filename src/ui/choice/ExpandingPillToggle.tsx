import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from "react";
import { StyleSheet, View } from "react-native";
import Animated, {
  Easing,
  Extrapolation,
  interpolate,
  interpolateColor,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from "react-native-reanimated";
import { DIR } from "@/i18n/direction";
import { Fonts, MAX_FONT_SCALE } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { afterInteractions } from "@/ui/afterInteractions";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { secondaryBorder } from "@/ui/buttons/secondaryBorder";
import { everyScript } from "@/ui/text/everyScript";
import { Text } from "@/ui/text/Text";
import { EXPAND_OVERSHOOT, RISE, SETTLE } from "./expandTimings";
import { PILL_COLLAPSED_SIZE } from "./pillMetrics";

/** Space after the label. */
export const PILL_LABEL_PADDING = 16;
export const PILL_RADIUS = 22;
export const PILL_LABEL_TEXT_STYLE = {
  fontFamily: Fonts.medium,
  fontSize: 14,
  lineHeight: 18,
  letterSpacing: 0.1,
} as const;

const HOLD_MS = 2000;
const COLLAPSE = { duration: 200, easing: Easing.inOut(Easing.quad) };
const SLIDE_PX = 8;

interface Props {
  label: string;
  /** All labels the pill can show; they are measured in advance. */
  labels: readonly string[];
  /** Called for both colour sets, which are cross-faded. */
  renderIcon: (color: string) => ReactNode;
  onPress: () => void;
  accessibilityLabel: string;
  /** Truncates labels that would make the pill wider. */
  maxWidth?: number;
  /** Uses the emphasised colours while expanded. */
  fillOnActive?: boolean;
  /** With `fillOnActive`: keeps these colours when collapsed. */
  persistFill?: boolean;
  disabled?: boolean;
  /** Expands once after the pill has appeared. */
  announceOnMount?: boolean;
  /** Drives the expansion instead of the pill's own value, for owners that follow it. */
  expansion?: SharedValue<number>;
}

/** Round toggle that expands for a moment to show its new label. */
export function ExpandingPillToggle({
  label,
  labels,
  renderIcon,
  onPress,
  accessibilityLabel,
  maxWidth = Infinity,
  fillOnActive = true,
  persistFill = false,
  disabled = false,
  announceOnMount = false,
  expansion,
}: Props) {
  const colors = useM3Colors();
  const border = secondaryBorder(colors);
  const ownExpansion = useSharedValue(0);
  const progress = expansion ?? ownExpansion;
  const targetWidth = useSharedValue(PILL_COLLAPSED_SIZE);
  const fill = useSharedValue(fillOnActive && persistFill ? 1 : 0);
  const labelWidths = useRef(new Map<string, number>());
  const collapseTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [isMeasured, setMeasured] = useState(false);

  const expand = useEffectEvent(() => {
    const labelWidth = labelWidths.current.get(label) ?? 0;
    targetWidth.set(Math.min(PILL_COLLAPSED_SIZE + labelWidth + PILL_LABEL_PADDING, maxWidth));
    progress.set(withSequence(withTiming(EXPAND_OVERSHOOT, RISE), withTiming(1, SETTLE)));
    if (fillOnActive) fill.set(withTiming(1, RISE));
    clearTimeout(collapseTimer.current);
    collapseTimer.current = setTimeout(() => {
      progress.set(withTiming(0, COLLAPSE));
      if (fillOnActive) fill.set(withTiming(persistFill ? 1 : 0, COLLAPSE));
    }, HOLD_MS);
  });
  const isFirst = useRef(true);
  useEffect(() => {
    if (!isFirst.current) expand();
    isFirst.current = false;
  }, [label, persistFill, fillOnActive]);
  useEffect(() => {
    if (isMeasured) return afterInteractions(() => expand());
  }, [isMeasured]);
  useEffect(() => () => clearTimeout(collapseTimer.current), []);

  const pill = useAnimatedStyle(() => ({
    width: PILL_COLLAPSED_SIZE + (targetWidth.get() - PILL_COLLAPSED_SIZE) * progress.get(),
    backgroundColor: interpolateColor(
      fill.get(),
      [0, 1],
      [colors.secondaryContainer, colors.primary],
    ),
  }));
  const restingIcon = useAnimatedStyle(() => ({ opacity: 1 - fill.get() }));
  const filledIcon = useAnimatedStyle(() => ({ opacity: fill.get() }));
  const labelCell = useAnimatedStyle(() => ({
    // Always the expanded width, so that the label isn't truncated during the animation.
    width: targetWidth.get() - PILL_COLLAPSED_SIZE,
    opacity: interpolate(progress.get(), [0.3, 0.7], [0, 1], Extrapolation.CLAMP),
    transform: [
      {
        translateX: interpolate(progress.get(), [0, 1], [-SLIDE_PX * DIR, 0], Extrapolation.CLAMP),
      },
    ],
  }));
  const labelColor = useAnimatedStyle(() => ({
    color: interpolateColor(fill.get(), [0, 1], [colors.onSecondaryContainer, colors.onPrimary]),
  }));

  return (
    <View>
      <View aria-hidden style={styles.unseen}>
        <View style={styles.measuring}>
          {labels.map((text) => (
            <Text
              key={text}
              numberOfLines={1}
              style={PILL_LABEL_TEXT_STYLE}
              onLayout={({ nativeEvent }) => {
                // Browsers round the measured width, which would cut the label.
                labelWidths.current.set(text, Math.ceil(nativeEvent.layout.width) + 1);
                if (announceOnMount && text === label) setMeasured(true);
              }}
            >
              {text}
            </Text>
          ))}
        </View>
      </View>
      <Animated.View style={[styles.pill, border, disabled && styles.disabled, pill]}>
        <PlatformPressable
          accessibilityLabel={accessibilityLabel}
          disabled={disabled}
          haptic={hapticTabSwitch}
          onPress={onPress}
          style={[styles.press, border && styles.overBorder]}
        >
          <View aria-hidden style={styles.icon}>
            <Animated.View style={restingIcon}>
              {renderIcon(colors.onSecondaryContainer)}
            </Animated.View>
            <Animated.View style={[styles.over, filledIcon]}>
              {renderIcon(colors.onPrimary)}
            </Animated.View>
          </View>
          <Animated.View aria-hidden style={[styles.label, labelCell]}>
            <Animated.Text
              numberOfLines={1}
              maxFontSizeMultiplier={MAX_FONT_SCALE}
              style={[PILL_LABEL_TEXT_STYLE, everyScript(PILL_LABEL_TEXT_STYLE), labelColor]}
            >
              {label}
            </Animated.Text>
          </Animated.View>
        </PlatformPressable>
      </Animated.View>
    </View>
  );
}

const centered = { alignItems: "center", justifyContent: "center" } as const;

const styles = StyleSheet.create({
  /** Must not widen the page, also in right-to-left layouts. */
  unseen: { position: "absolute", width: 0, height: 0, overflow: "hidden" },
  measuring: { width: 500, alignItems: "flex-start" },
  pill: { height: PILL_COLLAPSED_SIZE, borderRadius: PILL_RADIUS, overflow: "hidden" },
  press: {
    flex: 1,
    flexDirection: "row",
    alignItems: "center",
    borderRadius: PILL_RADIUS,
    // Otherwise the focus ring would surround the hidden label, too.
    overflow: "hidden",
  },
  /** The border must not shift glyph and label. */
  overBorder: { margin: -1 },
  disabled: { opacity: 0.5 },
  icon: { width: PILL_COLLAPSED_SIZE, height: PILL_COLLAPSED_SIZE, flexShrink: 0, ...centered },
  over: { ...StyleSheet.absoluteFill, ...centered },
  // Less than PILL_LABEL_PADDING, so that a label slightly too long for the maximum width isn't cut.
  label: { flexShrink: 0, paddingEnd: PILL_LABEL_PADDING / 2 },
});
