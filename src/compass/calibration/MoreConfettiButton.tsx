/*
 * Draws a pill-shaped button that springs into view when it mounts and passes its presses on to
 * the parent.
 */
import { StyleSheet } from "react-native";
import Animated, { FadeInDown } from "react-native-reanimated";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { hapticArrival } from "@/theme/haptics";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { Text } from "@/ui/text/Text";
import { useInk } from "./useInk";

/**
 * Exported so that others can reckon with the button's height. The corner radius is half of it,
 * 26, which keeps the ends round if the height changes.
 */
export const MORE_HEIGHT = 52;
const ENTER = FadeInDown.duration(450).springify();

export function MoreConfettiButton({ onPress }: { onPress: () => void }) {
  const t = useT();
  const { accent, onAccent } = useInk();
  // Used twice: screen readers get the plain label, while the visible text has an emoji in front.
  const label = t("compass.calibrateMoreConfetti");
  return (
    <Animated.View entering={ENTER}>
      <PlatformPressable
        accessibilityLabel={label}
        haptic={hapticArrival}
        onPress={onPress}
        style={[styles.button, { backgroundColor: accent }]}
      >
        <Text style={[styles.label, { color: onAccent }]}>🎉 {label}</Text>
      </PlatformPressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  button: {
    height: MORE_HEIGHT,
    borderRadius: MORE_HEIGHT / 2,
    paddingHorizontal: 24,
    justifyContent: "center",
  },
  label: { fontFamily: Fonts.semiBold, fontSize: 16, lineHeight: 22 },
});
