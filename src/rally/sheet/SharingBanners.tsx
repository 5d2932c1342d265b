import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import { openNotificationSettings } from "@/platform/links";
import { fixBatteryRestriction } from "@/platform/power";
import { useBatteryOptimization, useNotificationsBlocked } from "@/rally/core/restrictions";
import { useAppStore } from "@/store/appStore";
import { BANNER_GAP, BANNER_INSET, StatusBanner } from "@/ui/status/StatusBanner";

const UID_CHARACTERS = 4;

/** Warnings about system settings that prevent the app from sharing the position. */
export function SharingBanners({ now }: { now: number }) {
  const t = useT();
  const areNotificationsBlocked = useNotificationsBlocked();
  const { restriction, optimized } = useBatteryOptimization();
  const boostUntil = useAppStore((state) => (state.devShowRallyBoost ? state.rallyBoostUntil : 0));
  const requesters = useAppStore((state) => state.rallyBoostRequesters);
  const isBoosted = boostUntil > now && requesters.length > 0;
  if (!areNotificationsBlocked && !optimized && !isBoosted) return null;
  return (
    <View style={styles.banners}>
      {areNotificationsBlocked && (
        <StatusBanner
          severity="warning"
          icon="bell-slash"
          message={t("rally.notificationsBlocked")}
          accessibilityLabel={t("rally.notificationsBlockedAction")}
          onPress={() => void openNotificationSettings()}
        />
      )}
      {optimized && (
        <StatusBanner
          severity="warning"
          icon="battery-quarter"
          message={t(
            restriction === "restricted"
              ? "rally.batteryRestrictedSelf"
              : "rally.batteryOptimizedSelf",
          )}
          accessibilityLabel={t("rally.batteryOptimizedSelfAction")}
          onPress={() => void fixBatteryRestriction(restriction)}
        />
      )}
      {isBoosted && (
        <StatusBanner
          severity="info"
          icon="bolt"
          message={t("rally.boostActive", {
            names: listed(requesters.map((uid) => uid.slice(0, UID_CHARACTERS))),
            seconds: Math.round((boostUntil - now) / 1000),
          })}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  // Cancels the margins of the banners, so that they are as wide as the sheet.
  banners: { marginHorizontal: -BANNER_INSET, marginBottom: -BANNER_GAP },
});
