import { useEffect, useState } from "react";
import { onAppStateChange } from "@/platform/appState";

const TICK_MS = 10_000;

/** The time, for ages on the screen; it stands still while there are none. */
export function useAgeClock(isRunning: boolean): number {
  const [now, setNow] = useState(() => Date.now());
  useEffect(() => {
    if (!isRunning) return;
    const tick = () => setNow(Date.now());
    tick();
    const timer = setInterval(tick, TICK_MS);
    // Whoever comes back must not read an old age first.
    const stopListening = onAppStateChange(tick);
    return () => {
      clearInterval(timer);
      stopListening();
    };
  }, [isRunning]);
  return now;
}
