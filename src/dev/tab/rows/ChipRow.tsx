/*
 * Draws a settings row whose chips choose the value of one store field. The component keeps no
 * copy of the value: it reads the field from the store, a press goes through writeField, and the
 * new choice shows once the store has changed. The default is taken from the field's definition in
 * FIELDS and marked both on the chip and in its spoken label.
 */
import { StyleSheet, View } from "react-native";
import { useAppStore } from "@/store/appStore";
import { FIELDS } from "@/store/fields";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { GroupedListItem } from "@/ui/list/GroupedList";
import type { GroupedPosition } from "@/ui/list/groupedRows";
import { type FieldWithSetter, writeField } from "@/ui/settings/settingRows";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { SettingsRowBody } from "@/ui/settings/SettingsRowBody";
import { useLabel } from "@/ui/settings/useLabel";
import { Text } from "@/ui/text/Text";
import type { Chips } from "./rowKinds";

interface Props {
  row: Chips<FieldWithSetter>;
  position: GroupedPosition;
}

export function ChipRow({ row, position }: Props) {
  const { field, icon, label, options, text } = row;
  const colors = useM3Colors();
  // Subscribes to this one field, so changes elsewhere in the store don't render the row again.
  const selected = useAppStore((state) => state[field]);
  // useLabel is a hook and is called within this JSX, so no early return may be put above it.
  return (
    <GroupedListItem
      item={position}
      style={[styles.card, { backgroundColor: colors.surfaceContainer }]}
    >
      <SettingsRowBody
        icon={icon}
        iconStyle="solid"
        label={label}
        subtitle={useLabel(row.subtitle)}
      />
      <View role="radiogroup" aria-label={label} style={styles.chips}>
        {options.map((option) => {
          // Compared by identity, so an option that is an object must be the very one in the store
          // to count as selected. Options also need distinct texts under String, which makes their
          // keys: 1 and "1" would clash.
          const isSelected = option === selected;
          const isDefault = option === FIELDS[field].initial;
          return (
            <PlatformPressable
              key={String(option)}
              scrollCancel
              accessibilityRole="radio"
              accessibilityState={{ checked: isSelected }}
              accessibilityLabel={isDefault ? `${text(option)}, default` : text(option)}
              onPress={() => writeField(field, option)}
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
                {text(option)}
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
 * The radius of 20 is half the minimum height of 40, which gives a chip of one line round ends. It
 * is a minimum, so that larger text can make the chip grow.
 */
const styles = StyleSheet.create({
  card: { marginHorizontal: SETTINGS_GUTTER },
  // Shown below the row's texts.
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
