/*
 * Shows a translated label in a pressable and passes a press straight to the caller's `onPress`.
 * It holds no state and closes nothing itself, so hiding the sheet is the caller's job.
 */
import { StyleSheet } from "react-native";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { Text } from "@/ui/text/Text";

/** The "Cancel" button at the end of a sheet. */
export function SheetCancel({ onPress }: { onPress: () => void }) {
  const t = useT();
  const { nightMode, onSurface, onSurfaceVariant } = useM3Colors();
  // The quieter colour is too dark in night mode.
  const color = nightMode ? onSurface : onSurfaceVariant;
  return (
    <PlatformPressable haptic={hapticTabSwitch} onPress={onPress} style={styles.button}>
      <Text style={[styles.label, { color }]}>{t("common.cancel")}</Text>
    </PlatformPressable>
  );
}

/**
 * The radius is half of the height, 24 of 48, which makes both ends half circles.
 */
const styles = StyleSheet.create({
  button: {
    height: 48,
    borderRadius: 24,
    marginTop: 4,
    alignItems: "center",
    justifyContent: "center",
  },
  label: { fontFamily: Fonts.semiBold, fontSize: 16, lineHeight: 20 },
});
