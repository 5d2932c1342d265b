/*
 * Draws a round close button: a frosted panel with a pressable of the same size inside it. The
 * owner supplies the action and the spoken label, as the cross has no text of its own.
 */
import { StyleSheet } from "react-native";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { FrostedGlass } from "@/ui/surface/FrostedGlass";
import { PlatformPressable } from "./PlatformPressable";

interface Props {
  onPress: () => void;
  accessibilityLabel: string;
  /**
   * Handed on to the panel; an owner that shows the button within a modal has to set it.
   */
  insideModal?: boolean;
}

export function CloseButton({ onPress, accessibilityLabel, insideModal = false }: Props) {
  const colors = useM3Colors();
  return (
    <FrostedGlass insideModal={insideModal} style={styles.circle}>
      <PlatformPressable
        accessibilityLabel={accessibilityLabel}
        haptic={hapticTabSwitch}
        onPress={onPress}
        style={styles.circle}
      >
        <FaIcon name="xmark" size={24} color={colors.onSecondaryContainer} solid />
      </PlatformPressable>
    </FrostedGlass>
  );
}

/**
 * Shared by the panel and the pressable, so the whole circle takes presses.
 */
const styles = StyleSheet.create({
  circle: {
    width: 56,
    height: 56,
    borderRadius: 28,
    alignItems: "center",
    justifyContent: "center",
  },
});
