import { useEffect, useState } from "react";
import { type SharedValue, useSharedValue } from "react-native-reanimated";
import type { SheetLock } from "./SheetGestureArea";

/** Scrolling and dragging stay off a while, for the finger that comes back to the same control. */
const RELEASE_DELAY_MS = 500;

interface Locked {
  sheetLock: SheetLock & { stop: () => void };
  /** Read by the drag as it decides. */
  isLocked: SharedValue<boolean>;
  isScrollBlocked: boolean;
}

/** What the controls inside a sheet may keep it from doing. */
export function useSheetLock(): Locked {
  const isLocked = useSharedValue(false);
  const [isScrollBlocked, setScrollBlocked] = useState(false);
  const [sheetLock] = useState(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const stop = () => clearTimeout(timer);
    return {
      stop,
      lock(blockScroll: boolean) {
        stop();
        isLocked.set(true);
        if (blockScroll) setScrollBlocked(true);
      },
      releaseSoon() {
        stop();
        timer = setTimeout(() => {
          isLocked.set(false);
          setScrollBlocked(false);
        }, RELEASE_DELAY_MS);
      },
    };
  });
  useEffect(() => sheetLock.stop, [sheetLock]);
  return { sheetLock, isLocked, isScrollBlocked };
}
