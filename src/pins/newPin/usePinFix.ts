import { useEffect, useRef, useState } from "react";
import {
  type FixProgress,
  type FoundPosition,
  NO_PROGRESS,
  watchAveragedFix,
} from "@/location/watchAveragedFix";

export interface PinFix extends FixProgress {
  /** The position as it is now; refined for as long as the sheet is open. */
  read: () => FoundPosition | null;
  stop: () => void;
}

/** Finds the position while `active`; each start begins afresh. */
export function usePinFix(active: boolean): PinFix {
  const [progress, setProgress] = useState(NO_PROGRESS);
  const watch = useRef<ReturnType<typeof watchAveragedFix> | null>(null);
  useEffect(() => {
    if (!active) return;
    const started = watchAveragedFix(setProgress);
    watch.current = started;
    return started.stop;
  }, [active]);
  return {
    ...progress,
    read: () => watch.current?.read() ?? null,
    stop: () => watch.current?.stop(),
  };
}
