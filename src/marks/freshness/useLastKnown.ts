import { useAppStore } from "@/store/appStore";
import { lastKnownAfterMs } from "./freshness";
import { useTimeUntil } from "./useTimeUntil";

/**
 * Tells of positions, each by the time when it was taken, whether it is only the last known one. A
 * phone that falls silent sends no word of it: the next deadline is waited for here.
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
