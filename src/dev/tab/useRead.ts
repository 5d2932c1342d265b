import { useIsFocused } from "expo-router/react-navigation";
import { useCallback, useEffect, useRef, useState } from "react";

/**
 * Reads a value on each focus of the tab and on request; undefined while loading, null after a
 * failure.
 */
export function useRead<Read>(
  read: () => Promise<Read>,
): [latest: Read | null | undefined, again: () => void] {
  const isFocused = useIsFocused();
  const [latest, setLatest] = useState<Read | null>();
  const isHere = useRef(true);
  const again = useCallback(() => {
    read().then(
      (result) => isHere.current && setLatest(() => result),
      (error: unknown) => {
        console.warn("[dev]", error);
        if (isHere.current) setLatest((before) => before ?? null);
      },
    );
  }, [read]);
  useEffect(() => {
    isHere.current = true;
    return () => {
      isHere.current = false;
    };
  }, []);
  useEffect(() => {
    if (isFocused) again();
  }, [isFocused, again]);
  return [latest, again];
}

/** The current time, updated each second while the tab is focused. */
export function useSecondClock(): number {
  const isFocused = useIsFocused();
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    if (!isFocused) return;
    const timer = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(timer);
  }, [isFocused]);
  return now;
}
