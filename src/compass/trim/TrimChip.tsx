/*
 * Formats a trim in degrees and shows it in a pill with an icon and a short translated label. The
 * chip takes its value and accessibility label from the caller and reads no store. With `onPress`
 * it becomes a button, otherwise a plain labelled view, and both share the same content and look.
 */
import { memo } from "react";
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { secondaryBorder } from "@/ui/buttons/secondaryBorder";
import { Text } from "@/ui/text/Text";
import { SliderTrimIcon } from "./SliderTrimIcon";

/** With a real minus sign: "+3°", "−4°", "0°". */
export function formatTrim(deg: number): string {
  const sign = deg > 0 ? "+" : deg < 0 ? "\u2212" : "";
  return `${sign}${Math.abs(deg)}°`;
}

interface Props {
  value: number;
  /** Without it the chip isn't a button. */
  onPress?: () => void;
  accessibilityLabel: string;
}

/** Shows the heading trim. */
export const TrimChip = memo(function TrimChip({ value, onPress, accessibilityLabel }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const { onSecondaryContainer: color } = colors;
  const look = [
    styles.chip,
    { backgroundColor: colors.secondaryContainer },
    secondaryBorder(colors),
  ];
  const content = (
    <>
      <SliderTrimIcon color={color} size={16} />
      <Text allowFontScaling={false} style={[styles.label, { color }]}>
        {t("compass.trimChip")} {formatTrim(value)}
      </Text>
    </>
  );
  // `accessible` with the role `img` makes the chip a single element that is read by its label
  // instead of its parts.
  if (!onPress) {
    return (
      <View accessible role="img" aria-label={accessibilityLabel} style={look}>
        {content}
      </View>
    );
  }
  return (
    <PlatformPressable
      accessibilityLabel={accessibilityLabel}
      hitSlop={8}
      onPress={onPress}
      style={look}
    >
      {content}
    </PlatformPressable>
  );
});

const styles = StyleSheet.create({
  chip: {
    flexDirection: "row",
    alignItems: "center",
    gap: 7,
    paddingVertical: 7,
    paddingHorizontal: 14,
    borderRadius: 16,
  },
  label: { fontFamily: Fonts.semiBold, fontSize: 14, lineHeight: 18 },
});
