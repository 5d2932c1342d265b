import { LOCATION_ERRORS } from "@/location/locationErrors";
import { probeLocationPermission } from "@/location/probeLocationPermission";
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
/** A working sensor answers much sooner. */
const FIRST_HEADING_TIMEOUT_MS = 2000;

const OBSTACLES: Record<LocationUnavailableReason, string> = {
  servicesDisabled: "location services disabled",
  coarse: "location granted at coarse accuracy",
  denied: "location permission not granted: denied",
  error: "location permission not granted: error",
};

interface Senses {
  onRotation: (sample: RotationVectorSample) => void;
  /** No heading will come, or none has come in time; a late one counts all the same. */
  onNoCompass: (why: RotationObstacle) => void;
  onFix: (fix: SharedUserLocation) => void;
  /** A later position ends the error without a restart. */
  onFailed: (error: NavSetupError) => void;
}

/**
 * Subscribes to headings and to the positions that the app-wide watcher writes into the store, and
 * reports why either is missing.
 */
export function startGuidanceSensors(senses: Senses, headingIntervalMs: number): () => void {
  let isOver = false;
  let gpsTimer: ReturnType<typeof setTimeout> | undefined;

  function endWait() {
    clearTimeout(gpsTimer);
    gpsTimer = undefined;
  }

  function awaitFix() {
    gpsTimer = setTimeout(() => {
      if (getAppState() !== "active") return restartWait();
      console.warn("[navigate] GPS acquisition timed out after", GPS_TIMEOUT_MS, "ms");
      fail(TIMEOUT_ERROR);
    }, GPS_TIMEOUT_MS);
  }

  /** In the background no position comes: the timeout starts again on return. */
  function restartWait() {
    if (gpsTimer === undefined) return;
    endWait();
    awaitFix();
  }

  function take(fix: SharedUserLocation) {
    endWait();
    senses.onFix(fix);
  }

  function fail(error: NavSetupError) {
    endWait();
    senses.onFailed(error);
  }

  async function begin() {
    const result = isScreenshotModeActive()
      ? ({ kind: "granted" } as const)
      : await probeLocationPermission({
          allowRequest: true,
          isCancelled: () => isOver,
        });
    if (isOver || result.kind === "cancelled") return;
    if (result.kind !== "granted") {
      console.warn(`[navigate] ${OBSTACLES[result.kind]}`);
      return fail(LOCATION_ERRORS[result.kind]);
    }
    const known = shownLocation();
    if (known) take(known);
    else awaitFix();
  }

  const headingTimer = setTimeout(senses.onNoCompass, FIRST_HEADING_TIMEOUT_MS, "missing");
  const endRotation = followRotation(
    (sample) => {
      clearTimeout(headingTimer);
      senses.onRotation(sample);
    },
    { tag: "navigate", intervalMs: headingIntervalMs },
    (obstacle) => {
      clearTimeout(headingTimer);
      senses.onNoCompass(obstacle);
    },
  );
  const endLocationWatch = onShownLocation(() => {
    const fix = shownLocation();
    if (fix) take(fix);
  });
  // Location can be switched off, or its permission withdrawn, during guidance.
  const endStoreWatch = useAppStore.subscribe(
    (state) => asShown(state).locationUnavailableReason,
    (reason) => reason && fail(LOCATION_ERRORS[reason]),
  );
  const endAppStateWatch = onAppStateChange(restartWait);
  begin().catch((error: unknown) => {
    if (isOver) return;
    console.error("[navigate] setup failed:", error);
    fail(setupFailedError(error));
  });

  return () => {
    isOver = true;
    endWait();
    clearTimeout(headingTimer);
    endRotation();
    endLocationWatch();
    endStoreWatch();
    endAppStateWatch();
  };
}
