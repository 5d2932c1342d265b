/*
 * Keeps a timestamp in state, refreshed by an interval and whenever the app becomes active.
 */
import { useEffect, useState } from "react";
import { onAppStateChange } from "@/platform/appState";

const TICK_MS = 60_000;

/** The current time, updated every minute while `running`. */
export function useMinuteClock(running: boolean): number {
  const [now, setNow] = useState(() => Date.now());
  useEffect(() => {
    if (!running) return;
    const tick = () => setNow(Date.now());
    // After a pause the state is old, and the interval first fires a whole minute later.
    tick();
    const timer = setInterval(tick, TICK_MS);
    const stopListening = onAppStateChange((state) => {
      if (state === "active") tick();
    });
    return () => {
      clearInterval(timer);
      stopListening();
    };
  }, [running]);
  return now;
}
