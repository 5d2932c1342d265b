import { useIsFocused } from "expo-router/react-navigation";
import { useCallback, useEffect, useRef, useState } from "react";
import { useClock } from "@/ui/useClock";

/**
 * Reads a value on each focus of the tab and on request; undefined while loading, null after a
 * failure.
 */
export function useRead<Read>(
  read: () => Promise<Read>,
): [latest: Read | null | undefined, again: () => void] {
  const isFocused = useIsFocused();
  const [value, setValue] = useState<Read | null>();
  const isMounted = useRef(true);
  const again = useCallback(() => {
    read().then(
      (result) => isMounted.current && setValue(() => result),
      (error: unknown) => {
        console.warn("[dev]", error);
        if (isMounted.current) setValue((before) => before ?? null);
      },
    );
  }, [read]);
  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);
  useEffect(() => {
    if (isFocused) again();
  }, [isFocused, again]);
  return [value, again];
}

/** The current time, updated each second while the tab is focused. */
export const useSecondClock = (): number => useClock(1000, useIsFocused());
