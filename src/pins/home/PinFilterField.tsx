/*
 * A text field that slides open and shut as its caller sets active. It keeps no text itself:
 * typing goes out through onChangeQuery and comes back as query. One tween between 0 and 1 drives
 * the height, the opacity and the slide, so they can't drift apart. The input stays mounted while
 * closed, which is why focus, touches and screen readers are each switched off separately.
 */
import { type ComponentRef, useEffect, useRef } from "react";
import { StyleSheet } from "react-native";
import Animated, {
  Easing,
  Extrapolation,
  interpolate,
  useAnimatedStyle,
} from "react-native-reanimated";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { TextInput } from "@/ui/text/Text";
import { useTween } from "@/ui/useTween";

const FIELD_HEIGHT = 48;
/**
 * Part of the animated height, so that the gap closes with the field: 58 when open, 29 at half
 * progress and 0 when closed.
 */
const TOP_GAP = 10;
/**
 * How far above its place the field starts. At half progress it is still 3 too high.
 */
const SLIDE_PX = 6;
const OPEN = { duration: 260, easing: Easing.out(Easing.cubic) };
const CLOSE = { duration: 200, easing: Easing.out(Easing.cubic) };
/** Delay before the focus, so that the field has begun to open. */
const FOCUS_DELAY_MS = 60;

interface Props {
  active: boolean;
  query: string;
  onChangeQuery: (text: string) => void;
  onClear: () => void;
  placeholder?: string;
  accessibilityLabel?: string;
}

/** Filter field above a list; takes no space while closed. */
export function PinFilterField({
  active,
  query,
  onChangeQuery,
  onClear,
  placeholder,
  accessibilityLabel,
}: Props) {
  const t = useT();
  const colors = useM3Colors();
  const input = useRef<ComponentRef<typeof TextInput>>(null);
  const progress = useTween(active ? 1 : 0, active ? OPEN : CLOSE);

  useEffect(() => {
    // The input is still mounted after closing, and would otherwise keep the focus and the
    // keyboard.
    if (!active) {
      input.current?.blur();
      return;
    }
    // The cleanup cancels a focus that is still pending, so closing again within the delay doesn't
    // bring up the keyboard for a closed field.
    const timer = setTimeout(() => input.current?.focus(), FOCUS_DELAY_MS);
    return () => clearTimeout(timer);
  }, [active]);

  // Reads the tween on the UI thread, so the frames of the animation need no React render.
  const clip = useAnimatedStyle(() => ({
    height: progress.get() * (FIELD_HEIGHT + TOP_GAP),
    opacity: progress.get(),
  }));
  const slide = useAnimatedStyle(() => ({
    transform: [
      { translateY: interpolate(progress.get(), [0, 1], [-SLIDE_PX, 0], Extrapolation.CLAMP) },
    ],
  }));
  return (
    <Animated.View
      aria-hidden={!active}
      pointerEvents={active ? "auto" : "none"}
      style={[styles.clip, clip]}
    >
      <Animated.View
        style={[styles.field, { backgroundColor: colors.surfaceContainerHigh }, slide]}
      >
        <FaIcon name="filter" size={15} color={colors.onSurfaceVariant} solid />
        <TextInput
          ref={input}
          value={query}
          onChangeText={onChangeQuery}
          // Not focusable while closed.
          focusable={active}
          autoCapitalize="none"
          autoCorrect={false}
          returnKeyType="search"
          placeholder={placeholder ?? t("home.filterPlaceholder")}
          placeholderTextColor={colors.onSurfaceVariant}
          aria-label={accessibilityLabel ?? t("a11y.home.filterInput")}
          style={[styles.input, { color: colors.onSurface }]}
        />
        {query !== "" && (
          <PlatformPressable
            hitSlop={10}
            accessibilityLabel={t("a11y.home.filterClear")}
            haptic={hapticTabSwitch}
            onPress={() => {
              // The tap can take the focus away from the input. Giving it back lets the user type
              // a new query at once.
              onClear();
              input.current?.focus();
            }}
            style={styles.clear}
          >
            <FaIcon name="circle-xmark" size={16} color={colors.onSurfaceVariant} solid />
          </PlatformPressable>
        )}
      </Animated.View>
    </Animated.View>
  );
}

/**
 * The field keeps its full height during the animation; only the view around it shrinks and cuts
 * off the rest.
 */
const styles = StyleSheet.create({
  clip: { overflow: "hidden" },
  field: {
    height: FIELD_HEIGHT,
    marginTop: TOP_GAP,
    flexDirection: "row",
    alignItems: "center",
    gap: 10,
    paddingHorizontal: 14,
    borderRadius: 14,
  },
  input: {
    flex: 1,
    // Inputs have a default width in browsers.
    minWidth: 0,
    // No focus ring: the caret shows the focus.
    outlineStyle: "solid",
    outlineWidth: 0,
    height: FIELD_HEIGHT,
    fontFamily: Fonts.regular,
    fontSize: 16,
  },
  clear: { borderRadius: 8 },
});
