/*
 * Draws one filter row as a single large switch. The pressable carries the role, label and checked
 * state, while the M3Switch inside gets only a value and no handler, so a tap anywhere on the row
 * goes through onToggle. The row keeps no state: the parent must pass the new shown value back.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import { announce } from "@/platform/screenReader";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { M3Switch } from "@/ui/choice/M3Switch";
import { type GroupedPosition, groupedRowRadii } from "@/ui/list/groupedRows";
import { Text } from "@/ui/text/Text";

interface Props {
  name: string;
  count: number;
  /** The count in words; by default that of pins. */
  countLabel?: string;
  shown: boolean;
  position: GroupedPosition;
  leading: ReactNode;
  onToggle: () => void;
}

/** A group with its pins or people counted; the whole row shows or hides them. */
export function GroupToggleRow({
  name,
  count,
  countLabel,
  shown,
  position,
  leading,
  onToggle,
}: Props) {
  const t = useT();
  const colors = useM3Colors();
  return (
    <PlatformPressable
      scrollCancel
      accessibilityRole="switch"
      accessibilityLabel={listed([name, countLabel ?? t("groups.pinCount", { count })])}
      accessibilityState={{ checked: shown }}
      haptic={hapticTabSwitch}
      onPress={() => {
        // After the toggle, shown still holds the value of this render, so the announcement uses
        // the opposite: a row that was shown is announced as off.
        onToggle();
        announce(listed([name, t(shown ? "a11y.off" : "a11y.on")]));
      }}
      style={[
        styles.row,
        groupedRowRadii(position),
        { backgroundColor: colors.surfaceContainerHighest },
      ]}
    >
      <View style={styles.leading}>{leading}</View>
      <Text numberOfLines={1} style={[styles.name, { color: colors.onSurface }]}>
        {name}
      </Text>
      <Text numberOfLines={1} style={[styles.count, { color: colors.onSurfaceVariant }]}>
        · {count}
      </Text>
      <M3Switch value={shown} />
    </PlatformPressable>
  );
}

/**
 * A long name is cut short while the count keeps its width, because only the name may shrink. The
 * count grows instead and so pushes the switch to the end of the row. Its margin of -6 narrows the
 * gap of 12 to 6, which keeps the number close to the name.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 56,
    flexDirection: "row",
    alignItems: "center",
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  name: { flexShrink: 1, fontFamily: Fonts.medium, fontSize: 16, lineHeight: 22 },
  leading: { width: 18, alignItems: "center" },
  count: {
    flexGrow: 1,
    flexShrink: 0,
    marginStart: -6,
    fontFamily: Fonts.regular,
    fontSize: 14,
    lineHeight: 20,
  },
});
