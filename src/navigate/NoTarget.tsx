/*
 * Fills the screen with a centred message and a button to go back, for when there is nothing to
 * navigate to. The caller passes the finished text, so one layout serves both a target that was
 * not found and, with the spinner, one that may still come.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { linkColor } from "@/theme/linkColor";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { M3Spinner } from "@/ui/progress/M3Spinner";
import { Text } from "@/ui/text/Text";

interface Props {
  text: string;
  /** Shows a spinner, since there may soon be a target. */
  isWaiting?: boolean;
  onClose: () => void;
}

/** Tells why the screen has no target. */
export function NoTarget({ text, isWaiting = false, onClose }: Props) {
  const t = useT();
  const colors = useM3Colors();
  // The heading is a polite live region: when the caller swaps the text, a screen reader announces
  // the new one once it has finished speaking.
  return (
    <View style={styles.center}>
      {isWaiting && <M3Spinner size={32} strokeWidth={3} />}
      <Text role="heading" aria-live="polite" style={[styles.title, { color: colors.onSurface }]}>
        {text}
      </Text>
      <PlatformPressable
        accessibilityLabel={t("a11y.navigate.goBack")}
        haptic={hapticTabSwitch}
        onPress={onClose}
        style={styles.button}
      >
        <Text style={[styles.label, { color: linkColor(colors) }]}>{t("navigate.goBack")}</Text>
      </PlatformPressable>
    </View>
  );
}

/**
 * The button's radius of 24 is half its height of 48, which makes its ends fully round.
 */
const styles = StyleSheet.create({
  center: { flex: 1, alignItems: "center", justifyContent: "center", gap: 12, padding: 24 },
  title: { fontFamily: Fonts.semiBold, fontSize: 20, textAlign: "center" },
  button: { height: 48, borderRadius: 24, paddingHorizontal: 24, justifyContent: "center" },
  label: { fontFamily: Fonts.medium, fontSize: 16 },
});
