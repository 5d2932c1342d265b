/*
 * Shows a fixed, translated message that the pin was not found, centred on the screen, with a
 * button that hands control back through onClose.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { Text } from "@/ui/text/Text";

/** The target has been deleted, or never was. */
export function PinNotFound({ onClose }: { onClose: () => void }) {
  const t = useT();
  const colors = useM3Colors();
  // The button's spoken label has its own translation key, so it can say more than the visible
  // text; a change of wording has to consider both.
  return (
    <View style={styles.center}>
      <Text role="heading" style={[styles.title, { color: colors.onSurface }]}>
        {t("navigate.pinNotFound")}
      </Text>
      <PlatformPressable
        accessibilityLabel={t("a11y.navigate.goBack")}
        haptic={hapticTabSwitch}
        onPress={onClose}
        style={styles.button}
      >
        <Text style={[styles.label, { color: colors.primary }]}>{t("navigate.goBack")}</Text>
      </PlatformPressable>
    </View>
  );
}

/**
 * The container needs a parent with a height, since flex: 1 only takes the room that the parent
 * gives.
 */
const styles = StyleSheet.create({
  center: { flex: 1, alignItems: "center", justifyContent: "center", gap: 12 },
  title: { fontFamily: Fonts.semiBold, fontSize: 20 },
  button: { height: 48, borderRadius: 24, paddingHorizontal: 24, justifyContent: "center" },
  label: { fontFamily: Fonts.medium, fontSize: 16 },
});
