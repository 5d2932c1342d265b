/*
 * Shows four pill toggles that share one selected index, so a press handled by one of them changes
 * the label of them all. Each copy adds its own variation to the shared props: announcing on
 * mount, no fill when active, a persistent fill for the second label, or the disabled state.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { ExpandingPillToggle } from "@/ui/choice/ExpandingPillToggle";
import { FaIcon } from "@/ui/icons/FaIcon";

const LABELS = ["True north", "Magnetic north"];

export function PillToggleSection() {
  const [index, setIndex] = useState(0);
  // The `!` holds because the index starts at 0 and can only become 1 or 0 again.
  const label = LABELS[index]!;
  const shared = {
    label,
    labels: LABELS,
    accessibilityLabel: label,
    // Flips 0 to 1 and 1 to 0, so a third label would never be reached.
    onPress: () => setIndex(1 - index),
  };
  return (
    <View style={styles.list}>
      <ExpandingPillToggle
        {...shared}
        announceOnMount
        renderIcon={(color) => <FaIcon name="compass" size={18} color={color} solid />}
      />
      <ExpandingPillToggle
        {...shared}
        fillOnActive={false}
        renderIcon={(color) => <FaIcon name="magnet" size={18} color={color} solid />}
      />
      <ExpandingPillToggle
        {...shared}
        persistFill={index === 1}
        renderIcon={(color) => <FaIcon name="lock" size={18} color={color} solid />}
      />
      <ExpandingPillToggle
        {...shared}
        disabled
        renderIcon={(color) => <FaIcon name="expand" size={18} color={color} solid />}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  list: { paddingHorizontal: 16, gap: 8, alignItems: "flex-start" },
});
