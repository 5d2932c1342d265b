import {
  type SharedValue,
  useAnimatedReaction,
  useSharedValue,
  withTiming,
} from "react-native-reanimated";

/** Animates to 1 while the active pin is one of a cluster's, else to 0. */
export function useActiveProgress(
  memberIndices: readonly number[],
  activePinIndex: SharedValue<number>,
  enterMs: number,
  exitMs: number,
): SharedValue<number> {
  const progress = useSharedValue(0);
  useAnimatedReaction(
    () => memberIndices.includes(activePinIndex.get()),
    (isActive, before) => {
      if (isActive === before) return;
      progress.set(withTiming(isActive ? 1 : 0, { duration: isActive ? enterMs : exitMs }));
    },
  );
  return progress;
}
