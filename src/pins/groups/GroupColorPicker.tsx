/*
 * Offers the group colours as a wrapping row of radio buttons. The caller holds the chosen colour
 * and gets the new one after the haptic feedback.
 */
import { Pressable, StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { GroupColorDot } from "@/marks/GroupColorDot";
import { GROUP_COLORS, type GroupColorId } from "@/marks/groupColors";
import { hapticCategoryPick } from "@/theme/haptics";

/**
 * Half of the row's gap of 12, so neighbouring touch areas meet without overlapping; each measures
 * 36 + 2 * 6 = 48.
 */
const TOUCH_MARGIN = 6;

interface Props {
  value: string;
  onChange: (color: GroupColorId) => void;
}

export function GroupColorPicker({ value, onChange }: Props) {
  const t = useT();
  return (
    <View role="radiogroup" style={styles.row}>
      {GROUP_COLORS.map((color) => {
        // A value that isn't among GROUP_COLORS leaves all the dots unchecked.
        const checked = color === value;
        return (
          <Pressable
            key={color}
            role="radio"
            aria-checked={checked}
            aria-label={t(`a11y.groups.color.${color}`)}
            hitSlop={TOUCH_MARGIN}
            onPress={() => {
              hapticCategoryPick();
              onChange(color);
            }}
            style={styles.target}
          >
            <GroupColorDot color={color} size={checked ? 30 : 28} ring={checked} />
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * The target has a fixed size, so the row doesn't move when a checked dot grows from 28 to 30.
 */
const styles = StyleSheet.create({
  row: { flexDirection: "row", flexWrap: "wrap", gap: 12 },
  target: { width: 36, height: 36, alignItems: "center", justifyContent: "center" },
});
