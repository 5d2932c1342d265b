import { useEffect, useEffectEvent, useRef, useState } from "react";
import type { LatLng } from "@/geo/types";
import { useGpsAccuracyM } from "@/location/useUserLocation";
import { LocationAccuracy, type LocationFix, watchPosition } from "@/platform/location";
import { useAppStore } from "@/store/appStore";
import {
  addFix,
  combinedErrorM,
  EMPTY_MEAN,
  meanPosition,
  PIN_FIX_ACCURACY_GATE_M,
  PIN_FIX_RELAX_AFTER_MS,
  PIN_FIX_RELAXED_ACCURACY_GATE_M,
  PIN_FIX_TARGET_ERROR_M,
} from "./averagedFix";

/** The screens behind the sheet need no more of its fixes than this. */
const PIN_FIX_PUBLISH_INTERVAL_MS = 5000;

export interface PinFix {
  hasPosition: boolean;
  /** True until the position is good enough. */
  acquiring: boolean;
  /** The sheet has waited long enough to save what it has. */
  relaxed: boolean;
  accuracyM: number | null;
  /** The position as it is now; refined for as long as the sheet is open. */
  readPosition: () => LatLng | null;
  stop: () => void;
}

interface Shown {
  hasPosition: boolean;
  acquiring: boolean;
  relaxed: boolean;
  errorM: number | null;
}

function publish({ coords, timestamp }: LocationFix): void {
  const { setSharedUserLocation, setLocationLockFailed } = useAppStore.getState();
  setSharedUserLocation({
    latitude: coords.latitude,
    longitude: coords.longitude,
    accuracy: coords.accuracy ?? null,
    speed: coords.speed ?? null,
    timestamp,
  });
  setLocationLockFailed(false);
}

/** Averages the position over all good fixes while `active`; each start begins afresh. */
export function usePinFix(active: boolean, startPosition: LatLng | null): PinFix {
  const [shown, setShown] = useState<Shown>({
    hasPosition: false,
    acquiring: false,
    relaxed: false,
    errorM: null,
  });
  const position = useRef<LatLng | null>(null);
  const stopWatching = useRef(() => {});
  const readStart = useEffectEvent(() => startPosition);

  useEffect(() => {
    if (!active) return;
    let mean = EMPTY_MEAN;
    let gateM = PIN_FIX_ACCURACY_GATE_M;
    let publishedAt = 0;
    let measuredAt: number | null = null;
    position.current = readStart();
    setShown({
      hasPosition: position.current !== null,
      acquiring: true,
      relaxed: false,
      errorM: null,
    });

    const relaxing = setTimeout(() => {
      gateM = PIN_FIX_RELAXED_ACCURACY_GATE_M;
      setShown((before) => ({ ...before, relaxed: true }));
    }, PIN_FIX_RELAX_AFTER_MS);

    function onFix(fix: LocationFix) {
      const now = Date.now();
      if (
        useAppStore.getState().sharedUserLocation === null ||
        now - publishedAt >= PIN_FIX_PUBLISH_INTERVAL_MS
      ) {
        publishedAt = now;
        publish(fix);
      }
      // The same measurement told again proves nothing more.
      if (fix.timestamp === measuredAt) return;
      measuredAt = fix.timestamp;
      const next = addFix(mean, fix.coords, fix.coords.accuracy, gateM);
      if (next === mean) return;
      mean = next;
      position.current = meanPosition(mean);
      const errorM = combinedErrorM(mean)!;
      setShown((before) => {
        const acquiring = before.acquiring && errorM > PIN_FIX_TARGET_ERROR_M;
        const sameError =
          before.errorM !== null && Math.round(before.errorM) === Math.round(errorM);
        if (before.hasPosition && sameError && acquiring === before.acquiring) return before;
        return {
          ...before,
          hasPosition: true,
          acquiring,
          errorM: sameError ? before.errorM : errorM,
        };
      });
    }

    const endWatch = watchPosition(
      { accuracy: LocationAccuracy.bestForNavigation, distanceIntervalM: 0, timeIntervalMs: 1000 },
      { onFix, onFailed: () => setShown((before) => ({ ...before, acquiring: false })) },
    );
    const stop = () => {
      clearTimeout(relaxing);
      endWatch();
    };
    stopWatching.current = stop;
    return stop;
  }, [active]);

  const storeAccuracyM = useGpsAccuracyM(active);
  return {
    hasPosition: shown.hasPosition,
    acquiring: shown.acquiring,
    relaxed: shown.relaxed,
    accuracyM: shown.errorM ?? storeAccuracyM,
    readPosition: () => position.current,
    stop: () => stopWatching.current(),
  };
}
