/*
 * Draws a small round icon button whose colours come from its owner. Its size and radius are
 * shared with the collapsed pill toggle, so the two match side by side.
 */
import { StyleSheet } from "react-native";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PILL_RADIUS } from "@/ui/choice/ExpandingPillToggle";
import { PILL_COLLAPSED_SIZE } from "@/ui/choice/pillMetrics";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { PlatformPressable, type PlatformPressableProps } from "./PlatformPressable";
import { secondaryBorder } from "./secondaryBorder";

const HEADER_CONTROL_ICON_SIZE = 15;

/**
 * Accessibility props are taken over from the pressable and passed through untouched, so a header
 * can give the button another role or state.
 */
interface Props extends Pick<
  PlatformPressableProps,
  "accessibilityLabel" | "accessibilityHint" | "accessibilityRole" | "accessibilityState"
> {
  icon: GlyphName;
  solid?: boolean;
  color: string;
  backgroundColor: string;
  opacity?: number;
  haptic?: () => void;
  onPress: () => void;
}

/** A round button in a screen's header. */
export function HeaderCircle({
  icon,
  solid,
  color,
  backgroundColor,
  opacity = 1,
  haptic = hapticTabSwitch,
  onPress,
  ...accessibility
}: Props) {
  const colors = useM3Colors();
  // Compares the colour strings exactly: a button filled with the palette's secondary container
  // gets that colour's border. For any other fill the value is false, which React Native skips in
  // a style list.
  const border = backgroundColor === colors.secondaryContainer && secondaryBorder(colors);
  return (
    <PlatformPressable
      {...accessibility}
      haptic={haptic}
      onPress={onPress}
      style={[styles.circle, { backgroundColor, opacity }, border]}
    >
      <FaIcon name={icon} size={HEADER_CONTROL_ICON_SIZE} color={color} solid={solid} />
    </PlatformPressable>
  );
}

/**
 * Change the size in the pill's metrics, not here, or the header controls drift apart.
 */
const styles = StyleSheet.create({
  circle: {
    width: PILL_COLLAPSED_SIZE,
    height: PILL_COLLAPSED_SIZE,
    borderRadius: PILL_RADIUS,
    alignItems: "center",
    justifyContent: "center",
  },
});
