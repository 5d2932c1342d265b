/*
 * Draws a round icon button in the theme's secondary colours and passes presses straight to the
 * caller. It has no visible text, so the accessibility label is required.
 */
import { StyleSheet } from "react-native";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { secondaryBorder } from "@/ui/buttons/secondaryBorder";
import { FAB_ITEM_SIZE } from "./fabLayout";

interface Props {
  icon: GlyphName;
  accessibilityLabel: string;
  onPress: () => void;
  scale?: number;
}

/** A round action of the floating button's menu. */
export function FabActionButton({ icon, accessibilityLabel, onPress, scale = 1 }: Props) {
  const colors = useM3Colors();
  // One factor scales both circle and icon, which keeps their proportions: at a scale of 1.5 the
  // icon grows from 20 to 30. The radius is half of the scaled size, so the shape stays a circle.
  const size = FAB_ITEM_SIZE * scale;
  return (
    <PlatformPressable
      accessibilityLabel={accessibilityLabel}
      haptic={hapticTabSwitch}
      onPress={onPress}
      style={[
        styles.round,
        {
          width: size,
          height: size,
          borderRadius: size / 2,
          backgroundColor: colors.secondaryContainer,
        },
        secondaryBorder(colors),
      ]}
    >
      <FaIcon name={icon} size={20 * scale} color={colors.onSecondaryContainer} solid />
    </PlatformPressable>
  );
}

const styles = StyleSheet.create({ round: { alignItems: "center", justifyContent: "center" } });
