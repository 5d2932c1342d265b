import { useEffect, useState } from "react";
import { useAppStore } from "@/store/appStore";
import { lastKnownAfterMs } from "./freshness";

/** After the deadline, so that the clock is past it. */
const SLACK_MS = 50;

/**
 * Tells of positions, each by the time when it was taken, whether it is only the last known one. A
 * phone that falls silent sends no word of it: the next deadline is waited for here.
 */
export function useLastKnown(
  positionTimes: readonly (number | null)[],
): (positionTime: number | null) => boolean {
  const afterMs = lastKnownAfterMs(useAppStore((state) => state.devRallyNormalIntervalMs));
  const [now, setNow] = useState(() => Date.now());
  const deadlines = positionTimes.flatMap((at) => (at === null ? [] : [at + afterMs]));
  const next = Math.min(...deadlines.filter((deadline) => deadline > now));
  useEffect(() => {
    if (next === Infinity) return;
    const leftMs = Math.max(0, next - Date.now()) + SLACK_MS;
    const timer = setTimeout(() => setNow(Date.now()), leftMs);
    return () => clearTimeout(timer);
  }, [next]);
  return (at) => at !== null && at + afterMs <= now;
}
