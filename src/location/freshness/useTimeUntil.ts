import { useEffect, useState } from "react";
import { onAppStateChange } from "@/platform/appState";

/** Delay after the deadline, so that the clock has passed it. */
const SLACK_MS = 50;

/**
 * The current time, updated only at deadlines. `next` returns the first deadline after a given time,
 * or Infinity.
 */
export function useTimeUntil(next: (now: number) => number): number {
  const [now, setNow] = useState(() => Date.now());
  const at = next(now);
  useEffect(() => {
    if (at === Infinity) return;
    const leftMs = Math.max(0, at - Date.now()) + SLACK_MS;
    const timer = setTimeout(() => setNow(Date.now()), leftMs);
    // Timers don't run while the phone sleeps.
    const stopListening = onAppStateChange((state) => {
      if (state === "active" && Date.now() >= at) setNow(Date.now());
    });
    return () => {
      clearTimeout(timer);
      stopListening();
    };
  }, [at]);
  return now;
}
