import { useEffect, useState } from "react";

/** True once this time has passed with `isRunning` true. A new `attempt` starts it again. */
export function useElapsed(ms: number, isRunning = true, attempt = 0): boolean {
  const [hasElapsed, setElapsed] = useState(false);
  useEffect(() => {
    if (!isRunning) return;
    const timer = setTimeout(setElapsed, ms, true);
    return () => {
      clearTimeout(timer);
      setElapsed(false);
    };
  }, [ms, isRunning, attempt]);
  return isRunning && hasElapsed;
}
