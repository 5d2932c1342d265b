import { StyleSheet, View } from "react-native";
import { type Translate, useLanguage } from "@/i18n";
import { listed } from "@/i18n/listed";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import type { M3Colors } from "@/theme/types";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { secondaryBorder } from "@/ui/buttons/secondaryBorder";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";

interface Props {
  colors: M3Colors;
  label: string;
  value: number;
  max: number;
  onChange: (value: number) => void;
  t: Translate;
}

/** A number with buttons to decrease and increase it. */
export function DurationStepper({ colors, label, value, max, onChange, t }: Props) {
  const language = useLanguage();
  const step = (icon: "minus" | "plus", by: -1 | 1) => {
    const isAtEnd = value === (by < 0 ? 0 : max);
    return (
      <PlatformPressable
        accessibilityLabel={t(by < 0 ? "a11y.decrease" : "a11y.increase", { label })}
        disabled={isAtEnd}
        haptic={hapticTabSwitch}
        hitSlop={4}
        onPress={() => onChange(value + by)}
        style={[
          styles.button,
          { backgroundColor: colors.secondaryContainer, opacity: isAtEnd ? 0.4 : 1 },
          secondaryBorder(colors),
        ]}
      >
        <FaIcon name={icon} size={14} color={colors.onSecondaryContainer} solid />
      </PlatformPressable>
    );
  };
  return (
    <View style={[styles.box, { backgroundColor: colors.surfaceContainerHighest }]}>
      <Text aria-hidden style={[styles.label, { color: colors.onSurfaceVariant }]}>
        {label.toLocaleUpperCase(language)}
      </Text>
      <View style={styles.row}>
        {step("minus", -1)}
        <Text
          aria-label={listed([label, String(value)])}
          style={[styles.value, { color: colors.onSurface }]}
        >
          {value}
        </Text>
        {step("plus", 1)}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { flex: 1, borderRadius: 16, paddingVertical: 10, paddingHorizontal: 8, gap: 6 },
  label: {
    fontFamily: Fonts.medium,
    fontSize: 11,
    lineHeight: 16,
    letterSpacing: 0.8,
    textAlign: "center",
  },
  row: { flexDirection: "row", alignItems: "center", justifyContent: "space-between" },
  button: {
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: "center",
    justifyContent: "center",
  },
  value: {
    fontFamily: Fonts.semiBold,
    fontSize: 22,
    lineHeight: 28,
    fontVariant: ["tabular-nums"],
  },
});
