/*
 * Draws the app's filled, tonal and ghost buttons from one component. The variant and the inactive
 * state pick the colours, `scale` sizes the shape and its content together, and a loading button
 * swaps its icon and title for a spinner. Loading also disables the press, so an action cannot be
 * started twice from a button whose owner sets the flag.
 */
import { ActivityIndicator, StyleSheet } from "react-native";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import type { M3Colors } from "@/theme/types";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { PlatformPressable } from "./PlatformPressable";
import { secondaryBorder } from "./secondaryBorder";

type Variant = "primary" | "secondary" | "ghost";

interface Props {
  title: string;
  onPress: () => void;
  variant?: Variant;
  loading?: boolean;
  disabled?: boolean;
  icon?: GlyphName;
  accessibilityLabel?: string;
  accessibilityHint?: string;
  scale?: number;
  scrollCancel?: boolean;
}

/**
 * Colours are built by appending two hex digits of alpha, so the palette's colours must be
 * six-digit hex here.
 */
function look(variant: Variant, colors: M3Colors, inactive: boolean) {
  // Hex 61 is 97 of 255, about 38 percent.
  const faded = `${colors.onSurface}61`;
  switch (variant) {
    case "primary":
      return {
        background: inactive ? `${colors.onSurface}1F` : colors.primary,
        label: inactive ? faded : colors.onPrimary,
        border: null,
        ripple: "rgba(255,255,255,0.12)",
      };
    // Takes no account of `inactive`: a disabled button of this kind is told apart by the lower
    // opacity set below. It also names no ripple, so that colour is passed on as undefined.
    case "secondary":
      return {
        background: colors.secondaryContainer,
        label: colors.onSecondaryContainer,
        border: secondaryBorder(colors),
      };
    case "ghost":
      // The word "transparent" takes no alpha digits, so it is passed through; any other surface
      // becomes about 70 percent opaque.
      return {
        background: colors.surface === "transparent" ? "transparent" : `${colors.surface}B3`,
        label: inactive ? faded : colors.primary,
        border: { borderWidth: 1, borderColor: colors.primary },
      };
  }
}

export function Button({
  title,
  onPress,
  variant = "primary",
  loading = false,
  disabled = false,
  icon,
  accessibilityLabel = title,
  accessibilityHint,
  scale = 1,
  scrollCancel,
}: Props) {
  const colors = useM3Colors();
  // Covers both reasons for ignoring presses, while the opacity below drops for a disabled button
  // that is not loading.
  const inactive = disabled || loading;
  const { background, label, border, ripple } = look(variant, colors, inactive);
  // With a scale of 0.5 the minimum height is 26, the radius 13 and the icon 9. The height is a
  // minimum, so a long title can wrap and make the button grow. The accessibility label stays in
  // place while the spinner hides the title.
  return (
    <PlatformPressable
      haptic={hapticTabSwitch}
      onPress={onPress}
      disabled={inactive}
      rippleColor={ripple}
      scrollCancel={scrollCancel}
      accessibilityLabel={accessibilityLabel}
      accessibilityHint={accessibilityHint}
      accessibilityState={{ disabled: inactive, busy: loading }}
      style={[
        styles.button,
        {
          minHeight: 52 * scale,
          borderRadius: 26 * scale,
          paddingHorizontal: 24 * scale,
          paddingVertical: 6 * scale,
          gap: 8 * scale,
          backgroundColor: background,
          opacity: disabled && !loading ? 0.7 : 1,
        },
        border,
      ]}
    >
      {loading ? (
        <ActivityIndicator size="small" color={variant === "primary" ? label : colors.primary} />
      ) : (
        <>
          {icon && <FaIcon name={icon} size={16 * scale + 1} color={label} solid />}
          <Text style={[styles.title, { fontSize: 16 * scale, color: label }]}>{title}</Text>
        </>
      )}
    </PlatformPressable>
  );
}

const styles = StyleSheet.create({
  button: { flexDirection: "row", alignItems: "center", justifyContent: "center" },
  title: {
    fontFamily: Fonts.semiBold,
    letterSpacing: 0.1,
    textAlign: "center",
    flexShrink: 1,
  },
});
