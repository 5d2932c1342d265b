/*
 * Draws a row with the time left in the rally, a button that opens the map screen and one for
 * managing the rally. The time is itself pressable and calls the same handler as the gear, while
 * the map button navigates on its own. No timer runs here, so the label depends on the time handed
 * in by the parent.
 */
import { useRouter } from "expo-router";
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { EndsInLabel } from "@/rally/sheet/EndsInLabel";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { HeaderCircle } from "@/ui/buttons/HeaderCircle";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";

interface Props {
  expiresAt: number;
  /**
   * The parent has to pass a new value for the remaining time to move on.
   */
  now: number;
  onManage: () => void;
}

export function ListHeader({ expiresAt, now, onManage }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const router = useRouter();
  const look = { color: colors.onSecondaryContainer, backgroundColor: colors.secondaryContainer };
  return (
    <View style={styles.row}>
      <PlatformPressable
        accessibilityHint={t("rally.manage")}
        haptic={hapticTabSwitch}
        onPress={onManage}
        style={styles.ends}
      >
        <FaIcon name="hourglass-half" size={13} color={colors.onSurfaceVariant} solid />
        <EndsInLabel
          expiresAt={expiresAt}
          now={now}
          color={colors.onSurfaceVariant}
          showEndTime
          style={styles.label}
        />
      </PlatformPressable>
      <HeaderCircle
        {...look}
        icon="map-location-dot"
        solid
        accessibilityLabel={t("rally.mapView")}
        onPress={() => router.push("/rally-map")}
      />
      <HeaderCircle
        {...look}
        icon="gear"
        solid
        accessibilityLabel={t("rally.manage")}
        onPress={onManage}
      />
    </View>
  );
}

/**
 * The pressable time takes all the width the two circles leave, and its label may shrink, so a
 * long text does not push the buttons out of the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: "row", alignItems: "center", gap: 8 },
  ends: {
    flex: 1,
    minHeight: 44,
    borderRadius: 12,
    flexDirection: "row",
    alignItems: "center",
    gap: 7,
  },
  label: { flexShrink: 1, fontSize: 14, lineHeight: 20 },
});
