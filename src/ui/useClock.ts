import { useEffect, useState } from "react";
import { onAppStateChange } from "@/platform/appState";

/** The current time, updated at this interval while `isRunning`. */
export function useClock(intervalMs: number, isRunning: boolean): number {
  const [now, setNow] = useState(() => Date.now());
  useEffect(() => {
    if (!isRunning) return;
    const tick = () => setNow(Date.now());
    tick();
    const timer = setInterval(tick, intervalMs);
    // Timers don't run while the phone sleeps.
    const stopListening = onAppStateChange((state) => {
      if (state === "active") tick();
    });
    return () => {
      clearInterval(timer);
      stopListening();
    };
  }, [intervalMs, isRunning]);
  return now;
}

export const useMinuteClock = (isRunning: boolean): number => useClock(60_000, isRunning);
