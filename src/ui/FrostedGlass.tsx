/*
 * Draws a panel in a translucent tint derived from the theme. The tint is plain colour; nothing
 * behind the panel is blurred.
 */
import type { ReactNode } from "react";
import { type StyleProp, StyleSheet, View, type ViewStyle } from "react-native";
import { parseHex, toHex } from "@/theme/colorMath";
import { useM3Colors } from "@/theme/ThemeContext";

/**
 * Hex ef is 239 of 255, about 94 percent opaque.
 */
const TINT_ALPHA = "ef";

/** The palette's secondary container, half drained of its colour. */
export function frostedTint(secondaryContainer: string): string {
  // A colour that cannot be parsed is treated as black.
  const [r, g, b] = parseHex(secondaryContainer) ?? [0, 0, 0];
  const luma = 0.299 * r + 0.587 * g + 0.114 * b;
  // Moves each channel half the way to the grey of equal brightness. Pure red has a luma of about
  // 76, so red falls from 255 to about 166 while green and blue rise from 0 to about 38.
  const halfway = (channel: number) => channel + (luma - channel) * 0.5;
  return toHex([halfway(r), halfway(g), halfway(b)]) + TINT_ALPHA;
}

interface Props {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** The translucent panel behind floating controls. */
export function FrostedGlass({ children, style }: Props) {
  const colors = useM3Colors();
  return (
    <View
      style={[styles.panel, { backgroundColor: frostedTint(colors.secondaryContainer) }, style]}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ panel: { overflow: "hidden" } });
