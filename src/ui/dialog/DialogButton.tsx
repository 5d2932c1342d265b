/*
 * Draws one button of a dialog, with colours chosen from the action's flags and its position. A
 * press calls the `onPress` prop and not `action.onPress`, because the dialog sends presses
 * through a lock that runs an action once per opening. Calling the action directly would bypass
 * that lock.
 */
import { StyleSheet } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import type { M3Colors } from "@/theme/types";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { secondaryBorder } from "@/ui/buttons/secondaryBorder";
import { Text } from "@/ui/text/Text";
import type { DialogAction } from "./actionLock";

interface Props {
  action: DialogAction;
  /** The last action of a dialog. */
  isMain: boolean;
  onPress: () => void;
}

/**
 * Position comes first, so the main button is filled even if its variant is "secondary". The
 * variant is tested before the text colours, so a destructive tonal button keeps the tonal
 * colours. Only the tonal look has a border; for the others it is undefined.
 */
function look({ destructive, variant }: DialogAction, isMain: boolean, colors: M3Colors) {
  if (isMain) {
    return destructive
      ? { background: colors.error, label: colors.onError }
      : { background: colors.primary, label: colors.onPrimary };
  }
  if (variant === "secondary") {
    return {
      background: colors.secondaryContainer,
      label: colors.onSecondaryContainer,
      border: secondaryBorder(colors),
    };
  }
  // The string "transparent" is also what selects the narrower padding below, so both places must
  // change together.
  return { background: "transparent", label: destructive ? colors.error : colors.primary };
}

export function DialogButton({ action, isMain, onPress }: Props) {
  const colors = useM3Colors();
  const { background, label, border } = look(action, isMain, colors);
  // For other actions the flag has no effect, and they stay pressable even if they set it.
  const disabled = isMain && action.disabled;
  return (
    <PlatformPressable
      accessibilityLabel={action.label}
      disabled={disabled}
      onPress={onPress}
      rippleColor={isMain ? "rgba(255,255,255,0.12)" : undefined}
      style={[
        styles.button,
        { backgroundColor: background },
        background === "transparent" && styles.text,
        border,
        disabled && styles.disabled,
      ]}
    >
      <Text style={[styles.label, { color: label }]}>{action.label}</Text>
    </PlatformPressable>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: 40,
    flexShrink: 1,
    alignItems: "center",
    justifyContent: "center",
    paddingVertical: 12,
    paddingHorizontal: 24,
    borderRadius: 100,
  },
  text: { paddingHorizontal: 16 },
  disabled: { opacity: 0.38 },
  label: {
    fontFamily: Fonts.semiBold,
    fontSize: 16,
    letterSpacing: 0.1,
    textAlign: "center",
  },
});
