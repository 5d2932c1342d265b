import { LOCATION_ERRORS } from "@/location/locationErrors";
import { probeLocationPermission } from "@/location/probeLocationPermission";
import { onNewPosition } from "@/location/sharedLocation";
import { onShownLocation, shownLocation } from "@/location/shownLocation";
import { getAppState, onAppStateChange } from "@/platform/appState";
import { followRotation, type RotationObstacle } from "@/sensors/followRotation";
import type { RotationVectorSample } from "@/sensors/rotationVector";
import { useAppStore } from "@/store/appStore";
import { isScreenshotModeActive } from "@/store/screenshotMode";
import { asShown } from "@/store/staged";
import type { LocationUnavailableReason, SharedUserLocation } from "@/store/types";
import { type NavSetupError, setupFailedError, TIMEOUT_ERROR } from "./setupErrors";

const GPS_TIMEOUT_MS = 15_000;
/** Without a heading after this time, the sensor counts as missing. */
const FIRST_HEADING_TIMEOUT_MS = 2000;

const OBSTACLES: Record<LocationUnavailableReason, string> = {
  servicesDisabled: "location services disabled",
  coarse: "location granted at coarse accuracy",
  denied: "location permission not granted: denied",
  error: "location permission not granted: error",
};

interface SensorHandlers {
  onRotation: (sample: RotationVectorSample) => void;
  /** There is no heading, or none in time. A late one is still delivered. */
  onNoCompass: (why: RotationObstacle) => void;
  onFix: (fix: SharedUserLocation) => void;
  /** There is no position, or it is too old. The error is null while a new one is awaited. */
  onNoFix: (error: NavSetupError | null) => void;
}

/**
 * Subscribes to headings and positions, and reports why either is missing. The positions come from the
 * app-wide watcher through the store. Returns a function that unsubscribes.
 */
export function startGuidanceSensors(
  handlers: SensorHandlers,
  headingIntervalMs: number,
): () => void {
  let isStopped = false;
  let gpsTimer: ReturnType<typeof setTimeout> | undefined;

  function stopTimeout() {
    clearTimeout(gpsTimer);
    gpsTimer = undefined;
  }

  function startTimeout() {
    gpsTimer = setTimeout(() => {
      if (getAppState() !== "active") return restartTimeout();
      console.warn("[navigate] GPS acquisition timed out after", GPS_TIMEOUT_MS, "ms");
      fail(TIMEOUT_ERROR);
    }, GPS_TIMEOUT_MS);
  }

  /** Positions stop in the background, so the timeout starts again on return. */
  function restartTimeout() {
    if (gpsTimer === undefined) return;
    stopTimeout();
    startTimeout();
  }

  function take(fix: SharedUserLocation) {
    stopTimeout();
    handlers.onFix(fix);
  }

  function fail(error: NavSetupError) {
    stopTimeout();
    handlers.onNoFix(error);
  }

  async function begin() {
    const result = isScreenshotModeActive()
      ? ({ kind: "granted" } as const)
      : await probeLocationPermission({
          allowRequest: true,
          isCancelled: () => isStopped,
        });
    if (isStopped || result.kind === "cancelled") return;
    if (result.kind !== "granted") {
      console.warn(`[navigate] ${OBSTACLES[result.kind]}`);
      return fail(LOCATION_ERRORS[result.kind]);
    }
    const known = shownLocation();
    if (known) take(known);
    else startTimeout();
  }

  const headingTimer = setTimeout(handlers.onNoCompass, FIRST_HEADING_TIMEOUT_MS, "missing");
  const endRotation = followRotation(
    (sample) => {
      clearTimeout(headingTimer);
      handlers.onRotation(sample);
    },
    { tag: "navigate", intervalMs: headingIntervalMs },
    (obstacle) => {
      clearTimeout(headingTimer);
      handlers.onNoCompass(obstacle);
    },
  );
  const endLocationWatch = onShownLocation(() => {
    const fix = shownLocation();
    if (fix) return take(fix);
    // The watcher has removed a position older than 10 minutes. If the location is off, the error
    // about that stays; otherwise a new position has 15 s to come.
    if (asShown(useAppStore.getState()).locationUnavailableReason) return;
    handlers.onNoFix(null);
    stopTimeout();
    startTimeout();
  });
  // Ends an error also if the first position after it is too rough to replace the last one.
  const endFixWatch = onNewPosition(() => {
    const known = shownLocation();
    if (known) take(known);
  });
  // Location can be switched off, or the permission revoked, during guidance.
  const endStoreWatch = useAppStore.subscribe(
    (state) => asShown(state).locationUnavailableReason,
    (reason) => reason && fail(LOCATION_ERRORS[reason]),
  );
  const endAppStateWatch = onAppStateChange(restartTimeout);
  begin().catch((error: unknown) => {
    if (isStopped) return;
    console.error("[navigate] setup failed:", error);
    fail(setupFailedError(error));
  });

  return () => {
    isStopped = true;
    stopTimeout();
    clearTimeout(headingTimer);
    endRotation();
    endLocationWatch();
    endFixWatch();
    endStoreWatch();
    endAppStateWatch();
  };
}
