import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { useAppStore } from "@/store/appStore";

const SILENCE_MS = 5000;
const CARRIED_M = 15;

/**
 * Browsers say nothing about a phone that lies still, nor about a sensor that has died. A phone that
 * is carried along is never still: `onSilent` is told when one has come this far without a reading.
 */
export function watchSilence(onSilent: () => void) {
  let heardAtMs = performance.now();
  let from: LatLng | null = null;
  const stop = useAppStore.subscribe(
    (state) => state.sharedUserLocation,
    (here) => {
      if (!here || performance.now() - heardAtMs < SILENCE_MS) return;
      from ??= here;
      if (distanceBetween(from, here) > CARRIED_M + (here.accuracy ?? 0)) onSilent();
    },
  );
  return {
    stop,
    /** There is a reading. */
    end() {
      heardAtMs = performance.now();
      from = null;
    },
  };
}
