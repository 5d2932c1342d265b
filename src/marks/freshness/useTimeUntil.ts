import { useEffect, useState } from "react";
import { onAppStateChange } from "@/platform/appState";

/** After the moment, so that the clock is past it. */
const SLACK_MS = 50;

/**
 * The time, for what changes by itself: `next` names the first moment after the given time at which
 * something does, or Infinity. Nothing is drawn before that.
 */
export function useTimeUntil(next: (now: number) => number): number {
  const [now, setNow] = useState(() => Date.now());
  const at = next(now);
  useEffect(() => {
    if (at === Infinity) return;
    const leftMs = Math.max(0, at - Date.now()) + SLACK_MS;
    const timer = setTimeout(() => setNow(Date.now()), leftMs);
    // A phone's timers stand still while it sleeps.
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
