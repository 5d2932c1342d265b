/*
 * Runs a timer while a position is awaited and reports when it has run out; `retry` starts it
 * anew.
 */
import { useEffect, useReducer, useState } from "react";

const PATIENCE_MS = 10_000;

/** Tells when a position has been awaited for long enough. */
export function useLocationWait(isWaiting: boolean) {
  const [hasWaited, setWaited] = useState(false);
  const [tries, retry] = useReducer((before: number) => before + 1, 0);
  useEffect(() => {
    if (!isWaiting) return;
    const timer = setTimeout(() => setWaited(true), PATIENCE_MS);
    // A new value of `tries` also leads here, so the flag is cleared before the next timer starts.
    return () => {
      clearTimeout(timer);
      setWaited(false);
    };
  }, [isWaiting, tries]);
  return { hasWaited, retry };
}
