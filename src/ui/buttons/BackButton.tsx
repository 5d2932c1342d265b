/*
 * Draws a round back button whose chevron follows the reading direction. A press runs the owner's
 * callback or, without one, the function from useGoBack, so the button itself knows nothing of
 * routes.
 */
import { StyleSheet } from "react-native";
import { useT } from "@/i18n";
import { IS_RTL } from "@/i18n/direction";
import { ignoreSecondTap } from "@/platform/doubleTap";
import { perfLog } from "@/platform/perfLog";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { PlatformPressable } from "./PlatformPressable";
import { useGoBack } from "./useGoBack";

/** Goes back one screen, or calls `onPress`. */
export function BackButton({ onPress }: { onPress?: () => void }) {
  const t = useT();
  const colors = useM3Colors();
  const goBack = useGoBack();
  return (
    <PlatformPressable
      accessibilityLabel={t("a11y.back")}
      onPress={() => {
        perfLog("LIFECYCLE", "backbutton-press");
        // Called before the action, so that it is already in force when the screen changes.
        ignoreSecondTap();
        // One of the two runs, never both: an owner's callback has to do any navigation itself.
        (onPress ?? goBack)();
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
 * Width and height must stay twice the radius for the button to remain round.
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
