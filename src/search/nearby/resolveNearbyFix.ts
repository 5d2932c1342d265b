import type { LatLng } from "@/geo/types";
import { addFix, combinedErrorM, EMPTY_MEAN, meanPosition } from "@/location/averagedFix";
import { LocationAccuracy, watchPosition } from "@/platform/location";

const NEARBY_FIX_INTERVAL_MS = 500;
/** Largest accuracy radius of the fixes that are averaged: in the first stage, in the second. */
const NEARBY_FIX_ACCEPT_M = 50;
const NEARBY_FIX_WIDE_ACCEPT_M = 200;
/** Combined error at which the position is taken at once. */
const NEARBY_FIX_TARGET_M = 10;
const NEARBY_FIX_STAGE_MS = 8000;
/** Combined errors that suffice at the end of each stage. */
const NEARBY_FIX_STAGE1_M = 25;
const NEARBY_FIX_STAGE2_M = 150;

const STAGES = [
  { acceptM: NEARBY_FIX_ACCEPT_M, enoughM: NEARBY_FIX_STAGE1_M },
  { acceptM: NEARBY_FIX_WIDE_ACCEPT_M, enoughM: NEARBY_FIX_STAGE2_M },
];

export interface NearbyFix {
  position: LatLng;
  errorM: number;
}

/**
 * Averages the user's position over up to 16 s. Calls `onDone` once, with null if no position was
 * accurate enough. Returns a function that cancels it.
 */
export function resolveNearbyFix(onDone: (fix: NearbyFix | null) => void): () => void {
  let mean = EMPTY_MEAN;
  let stage = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let lastTimestamp: number | null = null;
  let isDone = false;

  function stop() {
    isDone = true;
    clearTimeout(timer);
    stopWatch();
  }

  function finish(fix: NearbyFix | null) {
    stop();
    onDone(fix);
  }

  /** Finishes if the combined error is small enough. */
  function takeWithin(limitM: number): boolean {
    const position = meanPosition(mean);
    const errorM = combinedErrorM(mean);
    if (!position || errorM === null || errorM > limitM) return false;
    finish({ position, errorM });
    return true;
  }

  function endStage() {
    if (takeWithin(STAGES[stage]!.enoughM)) return;
    stage++;
    if (stage < STAGES.length) timer = setTimeout(endStage, NEARBY_FIX_STAGE_MS);
    else finish(null);
  }

  timer = setTimeout(endStage, NEARBY_FIX_STAGE_MS);
  const stopWatch = watchPosition(
    {
      accuracy: LocationAccuracy.bestForNavigation,
      distanceIntervalM: 0,
      timeIntervalMs: NEARBY_FIX_INTERVAL_MS,
    },
    {
      onFix({ coords, timestamp }) {
        // The same fix delivered twice counts once.
        if (isDone || timestamp === lastTimestamp) return;
        lastTimestamp = timestamp;
        mean = addFix(mean, coords, coords.accuracy, STAGES[stage]!.acceptM);
        takeWithin(NEARBY_FIX_TARGET_M);
      },
      onFailed: () => !isDone && finish(null),
    },
  );
  return stop;
}
