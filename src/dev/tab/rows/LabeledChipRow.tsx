/*
 * Draws a settings row with chips for a value that the caller owns. Nothing is stored here: the
 * selected value comes in as a prop, a press reports the chip's value through onSelect, and the
 * mark moves only when the caller passes a new selected value. The texts arrive ready to show, so
 * the row needs no knowledge of the store.
 */
import { StyleSheet, View } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import type { GlyphName } from "@/ui/icons/FaIcon";
import { GroupedListItem } from "@/ui/list/GroupedList";
import type { GroupedPosition } from "@/ui/list/groupedRows";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { SettingsRowBody } from "@/ui/settings/SettingsRowBody";
import { Text } from "@/ui/text/Text";

/**
 * Value may be of any type, but it is compared with === and turned into a key by String. Objects
 * would need a stable identity, and plain ones would all get the key "[object Object]".
 */
interface Props<Value> {
  icon: GlyphName;
  label: string;
  subtitle: string | undefined;
  options: readonly { value: Value; text: string }[];
  /**
   * If it equals none of the options, no chip is checked.
   */
  selected: Value;
  /** Marked with a star. */
  defaultValue: Value;
  /**
   * Also called when the chip that is already selected is pressed.
   */
  onSelect: (value: Value) => void;
  position: GroupedPosition;
}

/** A row with one chip per option. */
export function LabeledChipRow<Value>({
  icon,
  label,
  subtitle,
  options,
  selected,
  defaultValue,
  onSelect,
  position,
}: Props<Value>) {
  const colors = useM3Colors();
  return (
    <GroupedListItem
      item={position}
      style={[styles.card, { backgroundColor: colors.surfaceContainer }]}
    >
      <SettingsRowBody icon={icon} iconStyle="solid" label={label} subtitle={subtitle} />
      <View role="radiogroup" aria-label={label} style={styles.chips}>
        {options.map(({ value, text }) => {
          const isSelected = value === selected;
          // Independent of the selection, so one chip can be both. The star is for the eye; the
          // spoken label says "default" instead.
          const isDefault = value === defaultValue;
          return (
            <PlatformPressable
              key={String(value)}
              scrollCancel
              accessibilityRole="radio"
              accessibilityState={{ checked: isSelected }}
              accessibilityLabel={isDefault ? `${text}, default` : text}
              onPress={() => onSelect(value)}
              style={[
                styles.chip,
                { backgroundColor: isSelected ? colors.primary : colors.surfaceContainerHighest },
              ]}
            >
              <Text
                style={[
                  styles.chipText,
                  { color: isSelected ? colors.onPrimary : colors.onSurface },
                ]}
              >
                {text}
                {isDefault ? " *" : ""}
              </Text>
            </PlatformPressable>
          );
        })}
      </View>
    </GroupedListItem>
  );
}

/**
 * The chips wrap onto further lines when they don't fit, with the same gap of 8 between lines as
 * between chips.
 */
const styles = StyleSheet.create({
  card: { marginHorizontal: SETTINGS_GUTTER },
  // Aligned with the label.
  chips: {
    flexDirection: "row",
    flexWrap: "wrap",
    gap: 8,
    paddingStart: 64,
    paddingEnd: 16,
    paddingBottom: 16,
  },
  chip: { minHeight: 40, paddingHorizontal: 14, borderRadius: 20, justifyContent: "center" },
  chipText: { fontFamily: Fonts.medium, fontSize: 14, lineHeight: 20 },
});
