/*
 * Draws one radio option with a leading mark, a label and a check mark while it is selected. It
 * holds no state, and the surrounding list supplies the radiogroup role.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";

interface Props {
  label: string;
  leading: ReactNode;
  selected: boolean;
  /**
   * The shown callers play their haptic feedback in here, as the row passes none to the pressable.
   */
  onPress: () => void;
  /**
   * Sets an action such as "new group" apart from the groups; the normal text colour by default.
   */
  labelColor?: string;
}

/** One choice in a list of groups. */
export function OptionRow({ label, leading, selected, onPress, labelColor }: Props) {
  const colors = useM3Colors();
  return (
    <PlatformPressable
      scrollCancel
      accessibilityRole="radio"
      accessibilityState={{ checked: selected }}
      accessibilityLabel={label}
      onPress={onPress}
      style={styles.row}
    >
      <View style={styles.leading}>{leading}</View>
      <Text numberOfLines={1} style={[styles.label, { color: labelColor ?? colors.onSurface }]}>
        {label}
      </Text>
      {selected && <FaIcon name="check" size={16} color={colors.primary} solid />}
    </PlatformPressable>
  );
}

/**
 * The label takes up the free width, which keeps the check mark at the end and cuts long names to
 * one line.
 */
const styles = StyleSheet.create({
  row: {
    height: 48,
    flexDirection: "row",
    alignItems: "center",
    gap: 12,
    paddingHorizontal: 12,
    borderRadius: 12,
  },
  leading: { width: 24, alignItems: "center" },
  label: { flex: 1, fontFamily: Fonts.medium, fontSize: 15, lineHeight: 20 },
});
