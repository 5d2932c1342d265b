/*
 * Draws the Save and Cancel buttons of the new pin. What Save looks like, says and allows comes
 * entirely from the given SaveState; the component decides nothing about readiness itself.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { M3Spinner } from "@/ui/M3Spinner";
import { PlatformPressable } from "@/ui/PlatformPressable";
import { Text } from "@/ui/Text";
import type { SaveState } from "./saveState";

interface Props {
  /**
   * While enabled is false, the button ignores presses, fades to 0.55 and shows a spinner beside
   * the label. Screen readers get spokenLabel instead of the visible label.
   */
  save: SaveState;
  onSave: () => void;
  onCancel: () => void;
}

/** Save tells what it still waits for; Cancel is always there. */
export function SaveActions({ save, onSave, onCancel }: Props) {
  const t = useT();
  const colors = useM3Colors();
  return (
    <View style={styles.actions}>
      <PlatformPressable
        disabled={!save.enabled}
        accessibilityLabel={save.spokenLabel}
        rippleColor="rgba(255,255,255,0.12)"
        onPress={onSave}
        style={[styles.save, { backgroundColor: colors.primary, opacity: save.enabled ? 1 : 0.55 }]}
      >
        {!save.enabled && <M3Spinner size={18} strokeWidth={2.5} color={colors.onPrimary} />}
        <Text style={[styles.saveText, { color: colors.onPrimary }]}>{save.label}</Text>
      </PlatformPressable>
      <PlatformPressable
        onPress={() => {
          // Cancel gives its haptic here, whereas a press on Save goes straight to onSave.
          hapticTabSwitch();
          onCancel();
        }}
        style={styles.cancel}
      >
        <Text style={[styles.cancelText, { color: colors.primary }]}>{t("common.cancel")}</Text>
      </PlatformPressable>
    </View>
  );
}

/**
 * Save has a minimum height and a label that can shrink and wrap, so a long waiting text makes the
 * button taller instead of being cut off. Cancel keeps a fixed height.
 */
const styles = StyleSheet.create({
  actions: { gap: 4 },
  save: {
    minHeight: 56,
    borderRadius: 28,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: 10,
    paddingHorizontal: 20,
  },
  saveText: {
    flexShrink: 1,
    textAlign: "center",
    fontFamily: Fonts.semiBold,
    fontSize: 16,
    lineHeight: 22,
  },
  cancel: { height: 48, borderRadius: 24, alignItems: "center", justifyContent: "center" },
  cancelText: { fontFamily: Fonts.medium, fontSize: 15 },
});
