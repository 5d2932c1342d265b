import { useEffect, useState } from "react";
import { onAppStateChange } from "@/platform/appState";

const TICK_MS = 10_000;

/** The current time, updated every 10 s while `isRunning`. */
export function useAgeClock(isRunning: boolean): number {
  const [now, setNow] = useState(() => Date.now());
  useEffect(() => {
    if (!isRunning) return;
    const tick = () => setNow(Date.now());
    tick();
    const timer = setInterval(tick, TICK_MS);
    // Update at once when the app comes back to the foreground.
    const stopListening = onAppStateChange(tick);
    return () => {
      clearInterval(timer);
      stopListening();
    };
  }, [isRunning]);
  return now;
}
