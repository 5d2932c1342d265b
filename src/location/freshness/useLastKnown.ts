import { useAppStore } from "@/store/appStore";
import { lastKnownAfterMs } from "./freshness";
import { useTimeUntil } from "./useTimeUntil";

/**
 * Returns a function that tells whether a position of one of these times is only the last known one. The component is
 * drawn again when an answer changes.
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
