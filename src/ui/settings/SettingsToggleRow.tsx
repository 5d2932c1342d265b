/*
 * Draws a settings row whose whole area acts as one switch. The value belongs to the owner: a
 * press asks for the opposite through `onValueChange`, and the switch moves when the new `value`
 * comes back. A ref links the press to that later change, so that a screen reader hears the result
 * rather than the request.
 */
import { useEffect, useEffectEvent, useRef } from "react";
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import { announce } from "@/platform/screenReader";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { M3Switch } from "@/ui/choice/M3Switch";
import { GroupedListItem } from "@/ui/list/GroupedList";
import type { GroupedPosition } from "@/ui/list/groupedRows";
import { Text } from "@/ui/text/Text";
import { SETTINGS_GUTTER, TRAILING_CONTROL_GAP } from "./settingsMetrics";
import { type RowIcon, SettingsRowBody } from "./SettingsRowBody";

interface Props extends RowIcon {
  label: string;
  subtitle?: string;
  legend?: string;
  badge?: { label: string; tone: "experimental" };
  value: boolean;
  /**
   * Gets the requested value, which the owner may ignore; the row keeps no copy of it.
   */
  onValueChange: (value: boolean) => void;
  /**
   * Blocks presses, fades the row and is reported to screen readers.
   */
  disabled?: boolean;
  position?: GroupedPosition;
}

/** Settings row with a switch; a press anywhere on the row toggles it. */
export function SettingsToggleRow({
  label,
  subtitle,
  legend,
  badge,
  value,
  onValueChange,
  disabled = false,
  position = "solo",
  ...icon
}: Props) {
  const t = useT();
  const colors = useM3Colors();
  // Announced once the value has changed: the owner may ask first, and refuse.
  const isPressed = useRef(false);
  // As an effect event it reads the current label and language without making them dependencies,
  // so a change of language announces nothing. A value changed from elsewhere finds the flag unset
  // and stays silent.
  const announceValue = useEffectEvent(() => {
    if (isPressed.current) announce(listed([label, t(value ? "a11y.on" : "a11y.off")]));
    isPressed.current = false;
  });
  // Also runs on mount, where the flag is still false and nothing is spoken.
  useEffect(() => announceValue(), [value]);
  // The pressable carries role, state and label for the row. The M3Switch inside gets no handler
  // and merely displays the value. The spoken label joins label, badge and subtitle; the legend
  // isn't part of it.
  return (
    <GroupedListItem
      item={position}
      style={[styles.card, { backgroundColor: colors.surfaceContainer }]}
    >
      <PlatformPressable
        scrollCancel
        disabled={disabled}
        accessibilityRole="switch"
        accessibilityLabel={listed([label, badge?.label, subtitle])}
        accessibilityState={{ checked: value, disabled }}
        haptic={hapticTabSwitch}
        onPress={() => {
          // Set before the owner is called, so that the flag is in place however soon the new
          // value arrives.
          isPressed.current = true;
          onValueChange(!value);
        }}
      >
        <SettingsRowBody
          {...icon}
          label={label}
          subtitle={subtitle}
          legend={legend}
          faded={disabled}
          mark={badge && <Badge label={badge.label} />}
        >
          <View style={styles.control}>
            <M3Switch value={value} />
          </View>
        </SettingsRowBody>
      </PlatformPressable>
    </GroupedListItem>
  );
}

/**
 * Small pill after the label. Its text size is fixed and doesn't follow the settings scale.
 */
function Badge({ label }: { label: string }) {
  const colors = useM3Colors();
  return (
    <View style={[styles.badge, { backgroundColor: colors.primary }]}>
      <Text style={[styles.badgeText, { color: colors.onPrimary }]}>{label}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { marginHorizontal: SETTINGS_GUTTER },
  control: { marginStart: TRAILING_CONTROL_GAP },
  badge: { paddingHorizontal: 8, paddingVertical: 2, borderRadius: 10 },
  badgeText: { fontFamily: Fonts.bold, fontSize: 11, lineHeight: 15, letterSpacing: 0.5 },
});
