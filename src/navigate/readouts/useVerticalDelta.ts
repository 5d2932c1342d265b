/*
 * Combines the stored elevation anchor with barometer readings into the height difference to a
 * target.
 */
import { useEffect, useState } from "react";
import type { NavigationTarget } from "@/navigate/target/navigationTarget";
import { verticalDelta } from "@/navigate/target/verticalDelta";
import { getCurrentPressureHpa, subscribeBarometer } from "@/sensors/barometer";
import { useAppStore } from "@/store/appStore";

const PRESSURE_INTERVAL_MS = 2000;

export function useVerticalDelta(target: NavigationTarget) {
  const anchor = useAppStore((state) => state.elevationAnchor);
  // Until the effect has run, there is no pressure and the time is 0.
  const [here, setHere] = useState(() => ({ pressureHpa: null as number | null, nowMs: 0 }));
  useEffect(() => {
    const release = subscribeBarometer();
    const read = () => setHere({ pressureHpa: getCurrentPressureHpa(), nowMs: Date.now() });
    // Reads at once, as the interval first fires after two seconds. On unmount the timer stops
    // before the barometer is released.
    read();
    const timer = setInterval(read, PRESSURE_INTERVAL_MS);
    return () => {
      clearInterval(timer);
      release();
    };
  }, []);
  return verticalDelta(target, { altitudeMsl: anchor?.altitudeMsl ?? null, ...here });
}
