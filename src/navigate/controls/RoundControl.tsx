/*
 * Draws the round pressable face shared by the controls that pass it an icon as `children`. Its
 * size and radius come from the pill toggle, and its colours from the theme at each render, so
 * they can't be in the static styles.
 */
import type { ReactNode } from "react";
import { StyleSheet } from "react-native";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { secondaryBorder } from "@/ui/buttons/secondaryBorder";
import { PILL_RADIUS } from "@/ui/choice/ExpandingPillToggle";
import { PILL_COLLAPSED_SIZE } from "@/ui/choice/pillMetrics";

/**
 * Callers give this size to their icons themselves, since the face only centres its children.
 */
export const CONTROL_ICON_SIZE = 15;

interface Props {
  accessibilityLabel: string;
  /** Disables the button while a request is running. */
  busy?: boolean;
  onPress: () => void;
  children: ReactNode;
}

/**
 * `busy` is also part of the accessibility state, because a spinner among the children says
 * nothing to a screen reader.
 */
export function RoundControl({ accessibilityLabel, busy = false, onPress, children }: Props) {
  const colors = useM3Colors();
  return (
    <PlatformPressable
      accessibilityLabel={accessibilityLabel}
      accessibilityState={{ busy, disabled: busy }}
      disabled={busy}
      haptic={hapticTabSwitch}
      onPress={onPress}
      style={[styles.face, { backgroundColor: colors.secondaryContainer }, secondaryBorder(colors)]}
    >
      {children}
    </PlatformPressable>
  );
}

const styles = StyleSheet.create({
  face: {
    width: PILL_COLLAPSED_SIZE,
    height: PILL_COLLAPSED_SIZE,
    borderRadius: PILL_RADIUS,
    alignItems: "center",
    justifyContent: "center",
  },
});
