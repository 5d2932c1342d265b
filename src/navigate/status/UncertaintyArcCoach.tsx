import { useEffect } from "react";
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";
import { useT } from "@/i18n";
import { CoachSnackbar } from "@/ui/status/CoachSnackbar";

const SLIDE_PX = -8;
const ENTER = { duration: 200, easing: Easing.out(Easing.cubic) };
const LEAVE = { duration: 200, easing: Easing.in(Easing.cubic) };

/** Explains the arc around the arrow, once. */
export function UncertaintyArcCoach({ onDismiss }: { onDismiss: () => void }) {
  const t = useT();
  const progress = useSharedValue(0);
  useEffect(() => progress.set(withTiming(1, ENTER)), [progress]);
  const style = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{ translateY: SLIDE_PX * (1 - progress.get()) }],
  }));
  const dismiss = () =>
    progress.set(
      withTiming(0, LEAVE, (finished) => {
        if (finished) scheduleOnRN(onDismiss);
      }),
    );
  return (
    <Animated.View style={[{ marginHorizontal: 16, marginBottom: 8 }, style]}>
      <CoachSnackbar
        icon="location-crosshairs"
        message={t("navigate.arcCoach")}
        showClose
        onPress={dismiss}
      />
    </Animated.View>
  );
}
