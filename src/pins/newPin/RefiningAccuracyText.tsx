/*
 * Shows the current accuracy of the position and draws attention to changes in it. An effect hands
 * each new accuracy to nextAccuracy together with the memory of earlier ones, and the answer
 * decides on a flash and a spoken announcement. The flash is one shared value from 0 to 1 that
 * drives opacity, color and offset of the figure.
 */
import { useEffect, useRef } from "react";
import { StyleSheet } from "react-native";
import Animated, {
  Easing,
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from "react-native-reanimated";
import { useT } from "@/i18n";
import { IS_RTL } from "@/i18n/direction";
import { addDirectionMarks } from "@/i18n/readingOrder";
import { LOW_ACCURACY_THRESHOLD_M } from "@/location/averagedFix";
import { announce } from "@/platform/screenReader";
import { Fonts } from "@/theme/fonts";
import type { M3Colors } from "@/theme/types";
import { Text } from "@/ui/text/Text";
import { useUnits } from "@/ui/useUnits";
import { NO_ACCURACY, nextAccuracy } from "./accuracyTiers";

interface Props {
  accuracy: number | null;
  acquiringLocation: boolean;
  colors: M3Colors;
}

const easing = Easing.out(Easing.cubic);

/** Accuracy text; flashes when it improves and is announced at each tier. */
export function RefiningAccuracyText({ accuracy, acquiringLocation, colors }: Props) {
  const t = useT();
  const units = useUnits();
  // A ref, since the memory is used only inside the effect and updating it must not cause another
  // render.
  const memory = useRef(NO_ACCURACY);
  const flash = useSharedValue(0);

  useEffect(() => {
    const step = nextAccuracy(memory.current, accuracy);
    memory.current = step.memory;
    if (step.flash) {
      flash.set(
        withSequence(
          withTiming(1, { duration: 120, easing }),
          withTiming(0, { duration: 400, easing }),
        ),
      );
    }
    if (step.announce && accuracy !== null) {
      announce(`${t("gps.yourPosition")} ${units.accuracy(accuracy)}`);
    }
  }, [accuracy, units, t, flash]);

  // A missing accuracy is not poor; it gets the neutral color and the waiting text below.
  const isPoor = accuracy !== null && accuracy > LOW_ACCURACY_THRESHOLD_M;
  const rest = isPoor ? colors.error : colors.onSurfaceVariant;
  // At the peak of the flash the figure has an opacity of 0.55, the primary color and a position 2
  // px higher. At 0 it matches the text around it.
  const figure = useAnimatedStyle(() => ({
    opacity: 1 - 0.45 * flash.get(),
    color: interpolateColor(flash.get(), [0, 1], [rest, colors.primary]),
    transform: [{ translateY: -2 * flash.get() }],
  }));

  if (accuracy === null) {
    return (
      <Text style={[styles.text, { color: colors.onSurfaceVariant }]}>
        {t("gps.acquiringLock")}
      </Text>
    );
  }
  // Past the null check, so there is a number to format from here on.
  const reading = units.accuracy(accuracy);
  return (
    // Hidden from screen readers: the dots and the announcements say it.
    <Text aria-hidden numberOfLines={1} style={[styles.text, { color: rest }]}>
      {t(acquiringLocation ? "gps.refining" : "gps.yourPosition")}{" "}
      <Animated.Text style={[styles.text, figure]}>
        {IS_RTL ? addDirectionMarks(reading) : reading}
      </Animated.Text>
    </Text>
  );
}

const styles = StyleSheet.create({
  text: { fontFamily: Fonts.regular, fontSize: 13, lineHeight: 18 },
});
