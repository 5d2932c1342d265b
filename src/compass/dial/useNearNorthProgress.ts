import {
  type SharedValue,
  useAnimatedReaction,
  useSharedValue,
  withTiming,
} from "react-native-reanimated";
import { isNearNorth } from "./headingZones";

const COLOR_MS = 150;

/** Animates from 0 to 1 as the heading comes near north, for marks that take its color there. */
export function useNearNorthProgress(
  heading: SharedValue<number>,
  declinationOffset?: SharedValue<number>,
): SharedValue<number> {
  const isNear = useSharedValue(false);
  const progress = useSharedValue(0);
  useAnimatedReaction(
    () => isNearNorth(isNear.get(), heading.get() + (declinationOffset?.get() ?? 0)),
    (now, before) => {
      if (now === before) return;
      isNear.set(now);
      const end = now ? 1 : 0;
      progress.set(before === null ? end : withTiming(end, { duration: COLOR_MS }));
    },
  );
  return progress;
}
