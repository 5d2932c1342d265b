/*
 * Draws a pill-shaped button with an optional glyph, in a filled or a tonal style. One tint,
 * worked out from the theme unless the caller gives a colour, is shared by glyph and label.
 */
import { StyleSheet } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { secondaryBorder } from "@/ui/buttons/secondaryBorder";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";

interface Props {
  label: string;
  onPress: () => void;
  icon?: GlyphName;
  disabled?: boolean;
  /** Filled with the primary colour instead of a tonal one. */
  filled?: boolean;
  /** Colour of glyph and label. */
  color?: string;
  /**
   * Falls back to the visible label; needed where that says too little when read aloud.
   */
  accessibilityLabel?: string;
}

/** A small button inside a form. */
export function SmallButton({
  label,
  onPress,
  icon,
  disabled = false,
  filled = false,
  color,
  accessibilityLabel = label,
}: Props) {
  const colors = useM3Colors();
  // An explicit `color` wins over `filled`. Without it, a filled button gets `onPrimary` and a
  // tonal one `onSecondaryContainer`, each matching the background chosen below. Only the tonal
  // style has a border.
  const tint = color ?? (filled ? colors.onPrimary : colors.onSecondaryContainer);
  return (
    <PlatformPressable
      scrollCancel
      disabled={disabled}
      onPress={onPress}
      accessibilityLabel={accessibilityLabel}
      style={[
        styles.button,
        { backgroundColor: filled ? colors.primary : colors.secondaryContainer },
        !filled && secondaryBorder(colors),
        disabled && styles.disabled,
      ]}
    >
      {icon && <FaIcon name={icon} size={15} color={tint} solid />}
      <Text numberOfLines={1} style={[styles.label, { color: tint }]}>
        {label}
      </Text>
    </PlatformPressable>
  );
}

/**
 * The radius is half the minimum height, which makes the ends round. Button and label may both
 * shrink, so a long label is cut to one line instead of pushing its neighbours out of the row.
 */
const styles = StyleSheet.create({
  button: {
    flexShrink: 1,
    minHeight: 44,
    borderRadius: 22,
    paddingHorizontal: 18,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: 8,
  },
  disabled: { opacity: 0.5 },
  label: { flexShrink: 1, fontFamily: Fonts.medium, fontSize: 14, lineHeight: 20 },
});
