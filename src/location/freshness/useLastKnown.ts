import { useAppStore } from "@/store/appStore";
import { lastKnownAfterMs } from "./freshness";
import { useTimeUntil } from "./useTimeUntil";

/**
 * Returns a function that takes the time of a position and tells whether it is too old to count as live. The component
 * renders again when that changes for one of the given times.
 */
export function useLastKnown(
  positionTimes: readonly (number | null)[],
): (positionTime: number | null) => boolean {
  const afterMs = lastKnownAfterMs(useAppStore((state) => state.devRallyNormalIntervalMs));
  const now = useTimeUntil((from) => {
    const deadlines = positionTimes.flatMap((at) => (at === null ? [] : [at + afterMs]));
    return Math.min(...deadlines.filter((deadline) => deadline > from));
  });
  return (at) => at !== null && at + afterMs <= now;
}

/** Whether a position is only the last known one; false without a time. */
export const useRallyLastKnown = (positionAt: number | null): boolean =>
  useLastKnown([positionAt])(positionAt);
