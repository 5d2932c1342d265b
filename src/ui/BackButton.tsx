/*
 * Draws a round back button whose chevron points right in right-to-left layouts. A press is
 * logged, then handled by the owner's callback if there is one, else by the router, and ends with
 * a haptic.
 */
import { useRouter } from "expo-router";
import { StyleSheet } from "react-native";
import { useT } from "@/i18n";
import { IS_RTL } from "@/i18n/direction";
import { perfLog } from "@/platform/perfLog";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "./FaIcon";
import { PlatformPressable } from "./PlatformPressable";

/** Goes back one screen, or does what its owner says instead. */
export function BackButton({ onPress }: { onPress?: () => void }) {
  const t = useT();
  const colors = useM3Colors();
  const router = useRouter();
  return (
    <PlatformPressable
      accessibilityLabel={t("a11y.back")}
      onPress={() => {
        perfLog("LIFECYCLE", "backbutton-press");
        // The callback replaces the navigation, so an owner that still wants to leave the screen
        // must navigate itself.
        if (onPress) onPress();
        else if (router.canGoBack()) router.back();
        // A page opened by its address has nothing behind it.
        else router.replace("/");
        hapticTabSwitch();
      }}
      style={styles.circle}
    >
      <FaIcon
        name={IS_RTL ? "chevron-right" : "chevron-left"}
        size={20}
        color={colors.onSurface}
        solid
      />
    </PlatformPressable>
  );
}

/**
 * The radius is half the side of 48, which makes the square a circle.
 */
const styles = StyleSheet.create({
  circle: {
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: "center",
    justifyContent: "center",
  },
});
