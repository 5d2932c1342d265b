import {
  type SharedValue,
  useAnimatedReaction,
  useSharedValue,
  withSpring,
  withTiming,
} from "react-native-reanimated";
import { isNearNorth, isOnCardinal } from "./headingZones";

const COLOR_MS = 150;
const POP_SCALE = 1.25;
const POP = { damping: 5, stiffness: 220, mass: 0.6 };
const RELAX_MS = 120;

/** 0 to 1 as the heading comes to north; what marks the heading takes north's colour with it. */
export function useNearNorthProgress(heading: SharedValue<number>): SharedValue<number> {
  const isNear = useSharedValue(false);
  const progress = useSharedValue(0);
  useAnimatedReaction(
    () => isNearNorth(isNear.get(), heading.get()),
    (now, before) => {
      if (now === before) return;
      isNear.set(now);
      const end = now ? 1 : 0;
      progress.set(before === null ? end : withTiming(end, { duration: COLOR_MS }));
    },
  );
  return progress;
}

/** The scale of a mark that grows while the heading rests on north, east, south or west. */
export function useCardinalPop(heading: SharedValue<number>): SharedValue<number> {
  const isOn = useSharedValue(false);
  const scale = useSharedValue(1);
  useAnimatedReaction(
    () => isOnCardinal(isOn.get(), heading.get()),
    (now, before) => {
      if (now === before) return;
      isOn.set(now);
      if (before === null) scale.set(now ? POP_SCALE : 1);
      else scale.set(now ? withSpring(POP_SCALE, POP) : withTiming(1, { duration: RELAX_MS }));
    },
  );
  return scale;
}
