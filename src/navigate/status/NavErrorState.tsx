/*
 * Turns a guidance setup error into a centred column: a warning badge, a translated title, an
 * optional detail line, a retry button and, for some errors, a button to the location settings. It
 * keeps no state: `error` decides which texts and buttons appear, and a press on retry goes
 * straight to the caller's `onRetry`. The settings button needs both `showOpenSettings` on the
 * error and `HAS_APP_SETTINGS`.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { openLocationSettings } from "@/location/openLocationSettings";
import type { NavSetupError } from "@/navigate/guidance/setupErrors";
import { HAS_APP_SETTINGS } from "@/platform/links";
import { Fonts } from "@/theme/fonts";
import type { M3Colors } from "@/theme/types";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";

interface Props {
  error: NavSetupError;
  /**
   * `onPrimary` has to begin with a `#rrggbb` colour. The ripple keeps its first seven characters
   * and appends the alpha `33`, so `#ffffff` becomes `#ffffff33`, which is 20 % opaque.
   */
  colors: M3Colors;
  /**
   * Runs on each press. The button isn't disabled in the meantime, so the caller has to cope with
   * repeated calls.
   */
  onRetry: () => void;
}

/**
 * A false result ends as a console warning and changes nothing on the screen. Nobody waits for the
 * promise: the press handler drops it with `void`.
 */
async function openSettings() {
  if (!(await openLocationSettings())) console.warn("[navigate] openSettings failed");
}

/** Shown instead of the arrow when guidance can't start. */
export function NavErrorState({ error, colors, onRetry }: Props) {
  const t = useT();
  // A translation key wins over the raw text, which is shown untranslated. If both are missing,
  // the detail line is left out.
  const detail = error.detailKey ? t(error.detailKey) : error.detailRaw;
  return (
    // `collapsable`: React Native would leave this view out on phones, and TalkBack would stay silent.
    <View role="alert" aria-live="assertive" collapsable={false} style={styles.column}>
      <View style={[styles.badge, { backgroundColor: colors.errorContainer }]}>
        <FaIcon name="triangle-exclamation" size={32} color={colors.onErrorContainer} solid />
      </View>
      <Text style={[styles.title, { color: colors.onSurface }]}>{t(error.titleKey)}</Text>
      {detail && <Text style={[styles.detail, { color: colors.onSurfaceVariant }]}>{detail}</Text>}
      <PlatformPressable
        accessibilityLabel={t("a11y.navigate.retry")}
        onPress={onRetry}
        rippleColor={`${colors.onPrimary.slice(0, 7)}33`}
        style={[styles.retry, { backgroundColor: colors.primary }]}
      >
        <FaIcon name="arrows-rotate" size={16} color={colors.onPrimary} solid />
        <Text style={[styles.retryText, { color: colors.onPrimary }]}>
          {t("navigate.error.retry")}
        </Text>
      </PlatformPressable>
      {error.showOpenSettings && HAS_APP_SETTINGS && (
        <PlatformPressable
          accessibilityLabel={t("a11y.navigate.openSettings")}
          onPress={() => void openSettings()}
          style={styles.settings}
        >
          <Text style={[styles.settingsText, { color: colors.primary }]}>
            {t("navigate.error.openSettings")}
          </Text>
        </PlatformPressable>
      )}
    </View>
  );
}

/**
 * The radii are half of the fixed sizes (36 of 72, 24 of 48, 20 of 40), which makes the badge a
 * circle and rounds the button ends fully. Change each pair together.
 */
const styles = StyleSheet.create({
  column: { alignItems: "center", maxWidth: 400, paddingHorizontal: 32 },
  badge: {
    width: 72,
    height: 72,
    borderRadius: 36,
    marginBottom: 20,
    alignItems: "center",
    justifyContent: "center",
  },
  title: { fontFamily: Fonts.semiBold, fontSize: 20, textAlign: "center" },
  detail: {
    marginTop: 8,
    fontFamily: Fonts.regular,
    fontSize: 14,
    lineHeight: 20,
    textAlign: "center",
  },
  retry: {
    marginTop: 24,
    height: 48,
    borderRadius: 24,
    paddingHorizontal: 24,
    flexDirection: "row",
    alignItems: "center",
    gap: 8,
  },
  retryText: { fontFamily: Fonts.semiBold, fontSize: 15 },
  settings: {
    marginTop: 8,
    height: 40,
    borderRadius: 20,
    paddingHorizontal: 16,
    justifyContent: "center",
  },
  settingsText: { fontFamily: Fonts.medium, fontSize: 14 },
});
