import { distanceBetween } from "@/geo/geodesy";
import { useAppStore } from "@/store/appStore";
import type { SharedUserLocation } from "@/store/types";

const TIMEOUT_MS = 5000;
const MIN_MOVE_M = 15;

const accuracyM = (position: SharedUserLocation) => position.accuracy ?? 0;

/**
 * Detects a dead rotation sensor. Browsers send no readings for a phone at rest either, so the timeout
 * counts only when the position has moved in the meantime.
 */
export function watchSensorTimeout(onTimeout: () => void) {
  let lastReadingAt = performance.now();
  let origin: SharedUserLocation | null = null;
  const stop = useAppStore.subscribe(
    (state) => state.sharedUserLocation,
    (position) => {
      if (!position || performance.now() - lastReadingAt < TIMEOUT_MS) return;
      if (!origin || accuracyM(position) < accuracyM(origin)) origin = position;
      if (distanceBetween(origin, position) > MIN_MOVE_M + 2 * accuracyM(position)) onTimeout();
    },
  );
  return {
    stop,
    /** Call it for every reading. */
    reset() {
      lastReadingAt = performance.now();
      origin = null;
    },
  };
}
