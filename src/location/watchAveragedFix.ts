import type { LatLng } from "@/geo/types";
import { onAppStateChange } from "@/platform/appState";
import { LocationAccuracy, type LocationFix, watchPosition } from "@/platform/location";
import { useAppStore } from "@/store/appStore";
import type { SharedUserLocation } from "@/store/types";
import {
  addFix,
  averageFix,
  combinedErrorM,
  EMPTY_MEAN,
  meanPosition,
  PIN_FIX_ACCURACY_GATE_M,
  PIN_FIX_RELAX_AFTER_MS,
  PIN_FIX_RELAXED_ACCURACY_GATE_M,
  PIN_FIX_TARGET_ERROR_M,
} from "./averagedFix";
import { accuracyNowM, driftM, MAX_POSITION_AGE_MS, positionAgeMs } from "./positionAge";
import { fromLiveFix, sharePosition } from "./sharedLocation";

/** Minimum time between two fixes written to the store. */
const PIN_FIX_PUBLISH_INTERVAL_MS = 5000;
/** Interval at which the shown accuracy is updated without new fixes. */
const REVIEW_INTERVAL_MS = 5000;

export interface FoundPosition {
  position: LatLng;
  /** In metres; grows while no fixes come. Null if unknown. */
  accuracyM: number | null;
}

/** Progress of the position search, as the sheet shows it. */
export interface FixProgress {
  hasPosition: boolean;
  accuracyM: number | null;
  /** True until the combined error reaches PIN_FIX_TARGET_ERROR_M. */
  acquiring: boolean;
  /** PIN_FIX_RELAX_AFTER_MS have passed: any position can be saved. */
  relaxed: boolean;
}

export const NO_PROGRESS: FixProgress = {
  hasPosition: false,
  accuracyM: null,
  acquiring: false,
  relaxed: false,
};

function isSame(a: FixProgress, b: FixProgress): boolean {
  return (
    a.hasPosition === b.hasPosition &&
    a.acquiring === b.acquiring &&
    a.relaxed === b.relaxed &&
    Math.round(a.accuracyM ?? -1) === Math.round(b.accuracyM ?? -1)
  );
}

/** The store's last position, unless it is older than MAX_POSITION_AGE_MS. */
function knownPosition(): FoundPosition | null {
  const known = useAppStore.getState().sharedUserLocation;
  if (!known || positionAgeMs(known) > MAX_POSITION_AGE_MS) return null;
  return { position: known, accuracyM: accuracyNowM(known) };
}

/** Watches the position and averages its fixes until stopped. */
export function watchAveragedFix(show: (progress: FixProgress) => void) {
  let mean = EMPTY_MEAN;
  let latest: SharedUserLocation | null = null;
  let gateM = PIN_FIX_ACCURACY_GATE_M;
  let publishedAtMs = -Infinity;
  let acquiring = true;
  let shown = NO_PROGRESS;

  function read(): FoundPosition | null {
    const position = meanPosition(mean);
    if (!position || !latest) return knownPosition();
    const ageMs = positionAgeMs(latest);
    if (ageMs > MAX_POSITION_AGE_MS) return null;
    return { position, accuracyM: combinedErrorM(mean)! + driftM(ageMs, latest.speed) };
  }

  function review() {
    const found = read();
    const relaxed = gateM === PIN_FIX_RELAXED_ACCURACY_GATE_M;
    const accuracyM = found?.accuracyM ?? null;
    const next = { hasPosition: found !== null, accuracyM, acquiring, relaxed };
    if (isSame(shown, next)) return;
    shown = next;
    show(next);
  }

  function publish(fix: LocationFix) {
    const { sharedUserLocation } = useAppStore.getState();
    const isDue = performance.now() - publishedAtMs >= PIN_FIX_PUBLISH_INTERVAL_MS;
    if (sharedUserLocation !== null && !isDue) return;
    publishedAtMs = performance.now();
    sharePosition(fromLiveFix(fix));
  }

  function take(fix: LocationFix) {
    publish(fix);
    // The earlier fixes count as a single one, with the accuracy that their mean still has.
    const old = latest && read();
    const known = old
      ? { ...addFix(EMPTY_MEAN, old.position, old.accuracyM, Infinity), outliers: mean.outliers }
      : EMPTY_MEAN;
    const next = averageFix(known, fix, gateM);
    if (next !== known) {
      // The same fix again is no second measurement, but it confirms that the position is still current.
      if (fix.timestamp !== latest?.timestamp) mean = next;
      latest = fromLiveFix(fix);
      if (combinedErrorM(mean)! <= PIN_FIX_TARGET_ERROR_M) acquiring = false;
    }
    review();
  }

  const relaxing = setTimeout(() => {
    gateM = PIN_FIX_RELAXED_ACCURACY_GATE_M;
    review();
  }, PIN_FIX_RELAX_AFTER_MS);
  const reviewing = setInterval(review, REVIEW_INTERVAL_MS);
  // While the phone sleeps, timers stand still.
  const endAppStateWatch = onAppStateChange(review);
  const endWatch = watchPosition(
    { accuracy: LocationAccuracy.bestForNavigation, distanceIntervalM: 0, timeIntervalMs: 1000 },
    {
      onFix: take,
      onFailed: () => {
        acquiring = false;
        review();
      },
    },
  );
  review();

  return {
    read,
    stop() {
      clearTimeout(relaxing);
      clearInterval(reviewing);
      endAppStateWatch();
      endWatch();
    },
  };
}
