import { useEffect, useState } from "react";

/** True once this time has passed with `isRunning` true; without it, since the component mounted. */
export function useElapsed(ms: number, isRunning = true): boolean {
  const [hasElapsed, setElapsed] = useState(false);
  useEffect(() => {
    if (!isRunning) return;
    const timer = setTimeout(setElapsed, ms, true);
    return () => {
      clearTimeout(timer);
      setElapsed(false);
    };
  }, [ms, isRunning]);
  return isRunning && hasElapsed;
}
