import { useEffect, useRef, useState } from "react";
import {
  type FixProgress,
  type FoundPosition,
  NO_PROGRESS,
  watchAveragedFix,
} from "@/location/watchAveragedFix";
import { useAppStore } from "@/store/appStore";

export interface PinFix extends FixProgress {
  /** The current averaged position. */
  read: () => FoundPosition | null;
  stop: () => void;
}

/** Watches the position while `active`; each start begins a new average. */
export function usePinFix(active: boolean): PinFix {
  // A watch fails while the system asks for the permission, so it starts again after the answer.
  const permission = useAppStore((state) => state.locationPermissionStatus);
  const [progress, setProgress] = useState(NO_PROGRESS);
  const watch = useRef<ReturnType<typeof watchAveragedFix> | null>(null);
  useEffect(() => {
    if (!active) return;
    const started = watchAveragedFix(setProgress);
    watch.current = started;
    return started.stop;
  }, [active, permission]);
  return {
    ...progress,
    read: () => watch.current?.read() ?? null,
    stop: () => watch.current?.stop(),
  };
}
