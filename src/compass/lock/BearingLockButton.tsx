import { StyleSheet } from "react-native";
import { useT } from "@/i18n";
import { announce } from "@/platform/screenReader";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { hapticLockButton } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { normalizeDeg } from "@/geo/bearings";
import { wholeDegrees } from "./readout";

/** Holds the bearing that the phone points at, or lets go of it. */
export function BearingLockButton({ readHeading }: { readHeading: () => number | null }) {
  const t = useT();
  const colors = useM3Colors();
  const lockedDeg = useAppStore((state) => state.lockedBearing);
  const isLocked = lockedDeg !== null;
  const degrees = wholeDegrees(lockedDeg ?? 0);
  const color = isLocked ? colors.onPrimary : colors.primary;

  function toggle() {
    const headingDeg = readHeading();
    if (!isLocked && headingDeg === null) return;
    const next = isLocked || headingDeg === null ? null : normalizeDeg(headingDeg);
    useAppStore.getState().setLockedBearing(next);
    hapticLockButton();
    announce(
      t(isLocked ? "a11y.compass.bearingReleasedAnnounce" : "a11y.compass.bearingLockedAnnounce"),
    );
  }
  return (
    <PlatformPressable
      accessibilityLabel={
        isLocked ? t("a11y.compass.bearingRelease", { degrees }) : t("a11y.compass.bearingLock")
      }
      onPress={toggle}
      style={[
        styles.pill,
        { borderColor: colors.primary, backgroundColor: isLocked ? colors.primary : undefined },
      ]}
    >
      <FaIcon name={isLocked ? "lock" : "lock-open"} size={14} color={color} solid />
      <Text style={[styles.label, { color }]}>
        {isLocked ? `${degrees}° · ${t("compass.release")}` : t("compass.lockBearing")}
      </Text>
    </PlatformPressable>
  );
}

const styles = StyleSheet.create({
  pill: {
    height: 48,
    borderRadius: 24,
    borderWidth: 1.5,
    paddingHorizontal: 20,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: 10,
  },
  label: { fontFamily: Fonts.semiBold, fontSize: 15, lineHeight: 20, letterSpacing: 0.1 },
});
