import { StyleSheet } from "react-native";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";

/** The last button of a pin's sheets. */
export function SheetCancel({ onPress }: { onPress: () => void }) {
  const t = useT();
  const colors = useM3Colors();
  return (
    <PlatformPressable haptic={hapticTabSwitch} onPress={onPress} style={styles.button}>
      <Text style={[styles.label, { color: colors.primary }]}>{t("common.cancel")}</Text>
    </PlatformPressable>
  );
}

const styles = StyleSheet.create({
  button: {
    height: 48,
    borderRadius: 24,
    marginTop: 4,
    alignItems: "center",
    justifyContent: "center",
  },
  label: { fontFamily: Fonts.medium, fontSize: 15, lineHeight: 20 },
});
