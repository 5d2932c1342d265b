/*
 * Decides from the step permission and the collapsed flag what to show about counting steps:
 * nothing, a short confirmation, a chip or the full card. The permission is looked at first, so
 * the flag matters only while it is missing. The card's main button either requests the permission
 * or opens the app settings, and "Not now" sets the flag that turns the card into the chip.
 */
import { Pressable, StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { openAppSettings } from "@/platform/links";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { useStepPermission } from "./useStepPermission";

/** Asks to count steps, where the phone could; a small chip once it has been folded away. */
export function StepsPrompt() {
  const t = useT();
  const colors = useM3Colors();
  const isCollapsed = useAppStore((state) => state.stepsPromptCollapsed);
  const setCollapsed = useAppStore((state) => state.setStepsPromptCollapsed);
  // All hooks run before the first return below, as React needs the same hooks in the same order
  // at each render.
  const { permission, justGranted, request } = useStepPermission();
  // Without a known permission there is nothing to ask yet, and `granted` below couldn't be read.
  if (!permission) return null;
  // Comes before the check of the flag, so a chip disappears too once the permission is there. The
  // confirmation shows only if `justGranted` is set; with a permission from earlier the prompt
  // stays empty.
  if (permission.granted) {
    return justGranted ? (
      <Text
        aria-live="polite"
        style={[styles.message, styles.centred, { color: colors.onSurfaceVariant }]}
      >
        {t("trail.steps.nextTrail")}
      </Text>
    ) : null;
  }
  if (isCollapsed) {
    return (
      <Pressable role="button" style={styles.chip} onPress={() => setCollapsed(false)}>
        <FaIcon name="shoe-prints" size={12} color={colors.primary} solid />
        <Text style={[styles.title, { color: colors.primary }]}>{t("trail.steps.title")}</Text>
      </Pressable>
    );
  }
  // Picks the message, the button's title and its action alike. When false, the system would not
  // show its dialog again, so the button leads to the settings instead of making a request without
  // effect.
  const { canAskAgain } = permission;
  return (
    <View style={[styles.card, { backgroundColor: colors.surfaceContainerHighest }]}>
      <View style={styles.head}>
        <FaIcon name="shoe-prints" size={14} color={colors.primary} solid />
        <Text style={[styles.title, { color: colors.onSurface }]}>{t("trail.steps.title")}</Text>
      </View>
      <Text style={[styles.message, { color: colors.onSurfaceVariant }]}>
        {t(canAskAgain ? "trail.steps.message" : "trail.steps.blockedAndroid")}
      </Text>
      <View style={styles.buttons}>
        <View style={styles.button}>
          <Button
            variant="secondary"
            scale={0.75}
            title={t("common.notNow")}
            scrollCancel
            onPress={() => setCollapsed(true)}
          />
        </View>
        <View style={styles.button}>
          <Button
            scale={0.75}
            title={t(canAskAgain ? "trail.steps.allow" : "common.openSettings")}
            scrollCancel
            onPress={() => void (canAskAgain ? request() : openAppSettings())}
          />
        </View>
      </View>
    </View>
  );
}

/**
 * `alignSelf` keeps the chip as narrow as its content, so that the empty space beside it doesn't
 * react to a press. The confirmation reuses `message` and adds only `centred`.
 */
const styles = StyleSheet.create({
  card: { borderRadius: 16, padding: 12, gap: 8 },
  head: { flexDirection: "row", alignItems: "center", gap: 8 },
  title: { fontFamily: Fonts.semiBold, fontSize: 14, lineHeight: 20 },
  message: { fontFamily: Fonts.regular, fontSize: 13, lineHeight: 18 },
  centred: { textAlign: "center" },
  buttons: { flexDirection: "row", gap: 8 },
  button: { flex: 1 },
  chip: { flexDirection: "row", alignItems: "center", alignSelf: "center", gap: 6, padding: 8 },
});
