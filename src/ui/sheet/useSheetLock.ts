import { useEffect, useState } from "react";
import { type SharedValue, useSharedValue } from "react-native-reanimated";
import type { SheetLock } from "./SheetGestureArea";

/** The lock outlives the touch, for repeated touches on the same control. */
const RELEASE_DELAY_MS = 500;

interface Locked {
  sheetLock: SheetLock & { stop: () => void };
  /** True during a touch on a `SheetGestureArea`, and for 500 ms after it. */
  gestureLocked: SharedValue<boolean>;
  isScrollBlocked: boolean;
}

/** Locks that controls inside a sheet can set. */
export function useSheetLock(): Locked {
  const gestureLocked = useSharedValue(false);
  const [isScrollBlocked, setScrollBlocked] = useState(false);
  const [sheetLock] = useState(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const stop = () => clearTimeout(timer);
    return {
      stop,
      lock(blockScroll: boolean) {
        stop();
        gestureLocked.set(true);
        if (blockScroll) setScrollBlocked(true);
      },
      releaseSoon() {
        stop();
        timer = setTimeout(() => {
          gestureLocked.set(false);
          setScrollBlocked(false);
        }, RELEASE_DELAY_MS);
      },
    };
  });
  useEffect(() => sheetLock.stop, [sheetLock]);
  return { sheetLock, gestureLocked, isScrollBlocked };
}
