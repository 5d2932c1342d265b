/*
 * Draws a pill-shaped pressable button whose colours come from its tone and the current theme. The
 * tone picks a function from a table, and that function turns the theme's colours into fill,
 * border and text colours at render time. Those are then merged over the fixed styles, and a
 * disabled button is dimmed as a whole.
 */
import { StyleSheet } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import type { M3Colors } from "@/theme/types";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { Text } from "@/ui/text/Text";

type Tone = "primary" | "danger" | "neutral";

/**
 * Functions rather than finished colours, since the theme is known only during a render.
 * `satisfies` makes a tone without an entry a type error.
 */
const LOOKS = {
  primary: (colors) => ({ fill: colors.primary, line: colors.primary, text: colors.onPrimary }),
  danger: (colors) => ({ fill: "transparent", line: colors.error, text: colors.error }),
  neutral: (colors) => ({
    fill: "transparent",
    line: colors.outlineVariant,
    text: colors.onSurface,
  }),
} satisfies Record<Tone, (colors: M3Colors) => { fill: string; line: string; text: string }>;

interface Props {
  label: string;
  tone: Tone;
  disabled?: boolean;
  onPress: () => void;
}

/** One of several small buttons in a row. */
export function ToneButton({ label, tone, disabled = false, onPress }: Props) {
  // The hook runs on every render whatever the tone, as hooks must; only the function that
  // receives its result varies.
  const { fill, line, text } = LOOKS[tone](useM3Colors());
  // With a minimum height of 40 and a `hitSlop` of 4 on both sides, the touch area is at least 48
  // high.
  return (
    <PlatformPressable
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      hitSlop={4}
      scrollCancel
      style={[
        styles.button,
        { backgroundColor: fill, borderColor: line },
        disabled && styles.disabled,
      ]}
    >
      <Text style={[styles.label, { color: text }]}>{label}</Text>
    </PlatformPressable>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: 40,
    borderRadius: 20,
    borderWidth: 1,
    paddingHorizontal: 16,
    paddingVertical: 6,
    justifyContent: "center",
  },
  disabled: { opacity: 0.4 },
  label: { fontFamily: Fonts.medium, fontSize: 14, lineHeight: 20 },
});
