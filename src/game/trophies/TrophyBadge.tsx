/*
 * Draws a trophy's icon on a round badge whose colours tell earned from not earned.
 */
import { StyleSheet, View } from "react-native";
import type { Trophy } from "@/rules/trophies";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";

interface Props {
  icon: Trophy["icon"];
  size: number;
  isEarned: boolean;
}

export function TrophyBadge({ icon, size, isEarned }: Props) {
  const colors = useM3Colors();
  // Hidden from screen readers, since the row or toast around it already speaks the trophy's name.
  // `size` sets just the circle: the icon stays at 20 whether the badge is 48 or 44 wide.
  return (
    <View
      aria-hidden
      style={[
        styles.badge,
        {
          width: size,
          height: size,
          borderRadius: size / 2,
          backgroundColor: isEarned ? colors.primaryContainer : colors.surfaceContainerHigh,
        },
      ]}
    >
      <FaIcon
        name={icon}
        size={20}
        color={isEarned ? colors.onPrimaryContainer : colors.onSurfaceVariant}
        solid
      />
    </View>
  );
}

const styles = StyleSheet.create({
  badge: { alignItems: "center", justifyContent: "center" },
});
