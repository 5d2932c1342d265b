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
  disabled?: boolean;
  scale?: number;
}

/** Round button of the floating menu. */
export function FabActionButton({
  icon,
  accessibilityLabel,
  onPress,
  disabled = false,
  scale = 1,
}: Props) {
  const colors = useM3Colors();
  const size = FAB_ITEM_SIZE * scale;
  return (
    <PlatformPressable
      accessibilityLabel={accessibilityLabel}
      haptic={hapticTabSwitch}
      onPress={onPress}
      disabled={disabled}
      style={[
        styles.round,
        {
          width: size,
          height: size,
          borderRadius: size / 2,
          backgroundColor: disabled ? colors.surfaceContainerHigh : colors.secondaryContainer,
        },
        secondaryBorder(colors),
      ]}
    >
      <FaIcon
        name={icon}
        size={20 * scale}
        color={disabled ? colors.onSurfaceVariant : colors.onSecondaryContainer}
        solid
      />
    </PlatformPressable>
  );
}

const styles = StyleSheet.create({ round: { alignItems: "center", justifyContent: "center" } });
