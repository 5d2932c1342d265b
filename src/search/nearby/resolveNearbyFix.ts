import type { LatLng } from "@/geo/types";
import { addFix, combinedErrorM, EMPTY_MEAN, meanPosition } from "@/location/averagedFix";
import { LocationAccuracy, watchPosition } from "@/platform/location";

const INTERVAL_MS = 500;
const TARGET_M = 10;
const STAGE_MS = 8000;

/** Each stage takes fixes up to a limit, and in the end a mean of at most that error. */
const STAGES = [
  { fixLimitM: 50, enoughM: 25 },
  { fixLimitM: 200, enoughM: 150 },
];

export interface NearbyFix {
  position: LatLng;
  errorM: number;
}

/**
 * Finds out once where the user stands, well enough to name the place; null when that fails. Returns
 * the way to call it off.
 */
export function watchNearbyFix(onDone: (fix: NearbyFix | null) => void): () => void {
  let mean = EMPTY_MEAN;
  let stage = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let measuredAt: number | null = null;
  let isOver = false;

  function stop() {
    isOver = true;
    clearTimeout(timer);
    endWatch();
  }

  /** Whether the mean has become good enough, and is handed over. */
  function settle(enoughM: number): boolean {
    const position = meanPosition(mean);
    const errorM = combinedErrorM(mean);
    if (!position || errorM === null || errorM > enoughM) return false;
    stop();
    onDone({ position, errorM });
    return true;
  }

  function giveUp() {
    stop();
    onDone(null);
  }

  function endStage() {
    if (settle(STAGES[stage]!.enoughM)) return;
    stage++;
    if (stage < STAGES.length) timer = setTimeout(endStage, STAGE_MS);
    else giveUp();
  }

  timer = setTimeout(endStage, STAGE_MS);
  const endWatch = watchPosition(
    {
      accuracy: LocationAccuracy.bestForNavigation,
      distanceIntervalM: 0,
      timeIntervalMs: INTERVAL_MS,
    },
    {
      onFix({ coords, timestamp }) {
        // The same measurement told again proves nothing more.
        if (isOver || timestamp === measuredAt) return;
        measuredAt = timestamp;
        mean = addFix(mean, coords, coords.accuracy, STAGES[stage]!.fixLimitM);
        settle(TARGET_M);
      },
      onFailed: () => !isOver && giveUp(),
    },
  );
  return stop;
}
