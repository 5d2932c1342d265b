/*
 * Draws the pill that locks or releases a bearing, and speaks the result of a press. The connector
 * subscribes to the locked bearing alone and passes it down; the button derives its colours, icon
 * and texts from whether that is null. The change of the lock itself is left to `onPress`.
 */
import { StyleSheet } from "react-native";
import { useT } from "@/i18n";
import { announce } from "@/platform/screenReader";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { wholeDegrees } from "./readout";

interface Props {
  lockedBearing: number | null;
  onPress: () => void;
}

/** Feeds the button, so that a lock renders nothing else of the screen. */
export function BearingLockButtonConnector({ onPress }: Pick<Props, "onPress">) {
  const lockedBearing = useAppStore((state) => state.lockedBearing);
  return <BearingLockButton lockedBearing={lockedBearing} onPress={onPress} />;
}

/** Locks the bearing that the phone points at, or releases it. */
function BearingLockButton({ lockedBearing, onPress }: Props) {
  const t = useT();
  const colors = useM3Colors();
  // Compared with null, because 0 is a valid bearing: a lock on north.
  const isLocked = lockedBearing !== null;
  // The 0 stands in for a missing lock and isn't shown, since both texts with degrees require
  // `isLocked`.
  const degrees = wholeDegrees(lockedBearing ?? 0);
  const color = isLocked ? colors.onPrimary : colors.primary;

  function press() {
    onPress();
    // `isLocked` still holds the value from the render before the press, even if `onPress` has
    // changed the store by now. A locked button therefore announces the release.
    announce(
      t(isLocked ? "a11y.compass.bearingReleasedAnnounce" : "a11y.compass.bearingLockedAnnounce"),
    );
  }
  return (
    <PlatformPressable
      accessibilityLabel={
        isLocked ? t("a11y.compass.bearingRelease", { degrees }) : t("a11y.compass.bearingLock")
      }
      onPress={press}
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

/**
 * The height equals LOCK_HEIGHT in dialFit.ts, which reserves the room for this button; change
 * both together.
 */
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
