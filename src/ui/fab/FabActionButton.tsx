/*
 * Draws a round icon button whose colours and border follow its selected and disabled states. The
 * circle and its glyph grow together with `scale`, and a press gives the tab haptic.
 */
import { StyleSheet } from "react-native";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import type { M3Colors } from "@/theme/types";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { secondaryBorder } from "@/ui/buttons/secondaryBorder";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { FAB_ITEM_SIZE } from "./fabLayout";

interface Props {
  icon: GlyphName;
  accessibilityLabel: string;
  onPress: () => void;
  disabled?: boolean;
  /**
   * When left out, it reaches the accessibility state as undefined and not as false, while the
   * look is that of an unselected button.
   */
  selected?: boolean;
  scale?: number;
}

/**
 * Selected is tested first, so a button that is both selected and disabled keeps the primary
 * colours, although it is still passed on as disabled.
 */
function look(colors: M3Colors, selected: boolean | undefined, disabled: boolean) {
  if (selected) return { background: colors.primary, glyph: colors.onPrimary };
  return disabled
    ? { background: colors.surfaceContainerHigh, glyph: colors.onSurfaceVariant }
    : { background: colors.secondaryContainer, glyph: colors.onSecondaryContainer };
}

/** Round button of the floating menu. */
export function FabActionButton({
  icon,
  accessibilityLabel,
  onPress,
  disabled = false,
  selected,
  scale = 1,
}: Props) {
  const colors = useM3Colors();
  const { background, glyph } = look(colors, selected, disabled);
  // The radius is half of this size, which keeps the button a circle at any scale. A scale of 1.5
  // also takes the glyph from 20 to 30 px.
  const size = FAB_ITEM_SIZE * scale;
  return (
    <PlatformPressable
      accessibilityLabel={accessibilityLabel}
      accessibilityState={{ selected }}
      haptic={hapticTabSwitch}
      onPress={onPress}
      disabled={disabled}
      style={[
        styles.round,
        { width: size, height: size, borderRadius: size / 2, backgroundColor: background },
        !selected && secondaryBorder(colors),
      ]}
    >
      <FaIcon name={icon} size={20 * scale} color={glyph} solid />
    </PlatformPressable>
  );
}

const styles = StyleSheet.create({ round: { alignItems: "center", justifyContent: "center" } });
