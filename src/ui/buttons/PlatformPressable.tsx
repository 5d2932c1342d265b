import type { ComponentProps, ReactNode } from "react";
import {
  type AccessibilityActionEvent,
  type AccessibilityProps,
  type Insets,
  type LayoutChangeEvent,
  Platform,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from "react-native";
import { ignoreSecondTap, isSecondTap } from "@/platform/doubleTap";
import { swallowTouch } from "@/platform/drag";
import { hintProps } from "@/platform/spokenHint";
import { useM3Colors } from "@/theme/ThemeContext";

/** Selected state for screen readers: `aria-pressed` in browsers, `aria-selected` on phones. */
export function selectedState(selected: boolean | undefined): { "aria-selected"?: boolean } {
  const name = Platform.OS === "web" ? "aria-pressed" : "aria-selected";
  return { [name]: selected };
}

/** Press delay in scrolling content, so that a scroll cancels the press. */
const SCROLL_CANCEL_PRESS_DELAY_MS = 80;

/** Browsers: focus ring and tint get the corners of their parent. */
const SAME_CORNERS = Platform.OS === "web" ? ({ borderRadius: "inherit" } as object) : null;

export interface PlatformPressableProps {
  ref?: ComponentProps<typeof Pressable>["ref"];
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  onPress?: () => void;
  /** Played at each press, before anything else. */
  haptic?: () => void;
  onLongPress?: () => void;
  disabled?: boolean;
  rippleColor?: string;
  borderless?: boolean;
  /** For pressables that sit in scrolling content. */
  scrollCancel?: boolean;
  hitSlop?: Insets | number;
  onLayout?: (event: LayoutChangeEvent) => void;
  "aria-live"?: AccessibilityProps["aria-live"];
  accessibilityLabel?: string;
  accessibilityHint?: string;
  accessibilityRole?: AccessibilityProps["accessibilityRole"];
  accessibilityState?: AccessibilityProps["accessibilityState"];
  accessibilityActions?: AccessibilityProps["accessibilityActions"];
  onAccessibilityAction?: (event: AccessibilityActionEvent) => void;
}

/** Base of all pressable controls, with a ripple. */
export function PlatformPressable({
  children,
  style,
  disabled,
  rippleColor,
  borderless = false,
  scrollCancel = false,
  accessibilityRole = "button",
  accessibilityState: state,
  accessibilityHint,
  haptic,
  onPress,
  onLongPress,
  ...rest
}: PlatformPressableProps) {
  const colors = useM3Colors();
  const color = rippleColor ?? `${colors.primary.slice(0, 7)}1A`;
  return (
    <Pressable
      {...hintProps(accessibilityHint)}
      {...rest}
      onPress={
        onPress &&
        ((event) => {
          if (isSecondTap(event)) return;
          // A double tap would open and close again.
          if (state?.expanded !== undefined) ignoreSecondTap();
          haptic?.();
          onPress();
        })
      }
      onLongPress={
        onLongPress &&
        (() => {
          swallowTouch();
          onLongPress();
        })
      }
      disabled={disabled}
      accessibilityRole={accessibilityRole}
      aria-disabled={state?.disabled ?? disabled}
      {...(accessibilityRole === "button"
        ? selectedState(state?.selected)
        : { "aria-selected": state?.selected })}
      aria-checked={state?.checked}
      aria-expanded={state?.expanded}
      aria-busy={state?.busy}
      unstable_pressDelay={scrollCancel ? SCROLL_CANCEL_PRESS_DELAY_MS : undefined}
      android_ripple={{ color, borderless, foreground: true }}
      style={[SAME_CORNERS, style, styles.surface]}
    >
      {Platform.OS === "web"
        ? // A browser draws no ripple: the surface is tinted while a finger or mouse is on it.
          ({ pressed, hovered }: { pressed: boolean; hovered?: boolean }) => (
            <>
              {children}
              {(pressed || hovered) && !disabled && (
                <View
                  aria-hidden
                  style={[
                    StyleSheet.absoluteFill,
                    SAME_CORNERS,
                    styles.tint,
                    { backgroundColor: color },
                  ]}
                />
              )}
            </>
          )
        : children}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  surface: {
    // Focus ring inside the surface, where no parent clips it.
    outlineOffset: -3,
    // Clips the ripple; in browsers it would clip the touch target.
    ...(Platform.OS !== "web" && { overflow: "hidden" }),
  },
  tint: { pointerEvents: "none" },
});
