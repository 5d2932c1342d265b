/*
 * Starts the app's background work from two lists with different lifetimes: one for the process,
 * one for the root layout. Each entry is a function that starts its work and returns the way to
 * stop it, so `startAll` can treat them alike. The callers get a single stop function for the
 * whole list and have to keep it if the work should end. New work belongs in the first list if it
 * must also run when no screen exists.
 */
import { startRemovals } from "@/cloud/removals";
import { startLocationService } from "@/location/background/service";
import { startMagneticDeclination } from "@/location/declinationWatch";
import { startGpsRecorder } from "@/location/gpsLog/recorder";
import { startGpsReplay } from "@/location/gpsLog/replay";
import { startGlobalLocationWatcher } from "@/location/watcher";
import { keepDrawnTrail } from "@/mapTab/pick/usePicker";
import { startAltitudeReconciler } from "@/pins/altitudeReconciler";
import { reopenUnsavedPin } from "@/pins/newPin/unsavedPin";
import { startControls } from "@/platform/controls";
import { keepAppOffline } from "@/platform/offline";
import { watchWhileBoosted } from "@/rally/sharing/boostWatch";
import { rallyConsumer } from "@/rally/sharing/consumer";
import { endSharingWithRally, startRallyPublisher } from "@/rally/sharing/followActiveRally";
import { answerWakePushes } from "@/rally/sharing/wakeTask";
import { startTrailElevationReconciler } from "@/trails/elevation/elevationReconciler";
import { announceRecording } from "@/trails/recording/announceRecording";
import { startLiveStepCount } from "@/trails/recording/liveSteps";
import { startTrailRecorder, trailConsumer } from "@/trails/recording/recorder";
import { startTrailStepsReconciler } from "@/trails/stats/stepsReconciler";
import { startDeveloperWork } from "./developerWork";
import { followFields } from "./followers";
import {
  removeMissingPhotos,
  logAppStates,
  measureTrails,
  applyLayoutDirection,
  applyLauncherIcon,
} from "./startupWork";

/** Starts background work; returns a function that stops it. */
type Work = () => () => void;

/** Runs for the life of the process, also when the system starts it without a screen. */
const WITHOUT_SCREEN: readonly Work[] = [
  followFields,
  () => startLocationService([trailConsumer, rallyConsumer]),
  endSharingWithRally,
  answerWakePushes,
  watchWhileBoosted,
];

/** Runs while the root layout is mounted. */
const BESIDE_SCREENS: readonly Work[] = [
  startGlobalLocationWatcher,
  startGpsReplay,
  startGpsRecorder,
  startTrailRecorder,
  startLiveStepCount,
  announceRecording,
  startMagneticDeclination,
  startAltitudeReconciler,
  reopenUnsavedPin,
  keepDrawnTrail,
  startTrailElevationReconciler,
  startTrailStepsReconciler,
  startRemovals,
  applyLayoutDirection,
  removeMissingPhotos,
  measureTrails,
  applyLauncherIcon,
  logAppStates,
  startControls,
  keepAppOffline,
  startDeveloperWork,
  startRallyPublisher,
];

/**
 * Starts the works in list order and without waiting, so an entry with asynchronous work may still
 * be busy when the next one starts.
 */
function startAll(works: readonly Work[]): () => void {
  // Calls `start` without arguments; passing it to `map` directly would hand it the list entry's
  // index and more.
  const stops = works.map((start) => start());
  return () => {
    // Stops in the order of starting, not in reverse.
    for (const stop of stops) stop();
  };
}

export const startWorkWithoutScreen = () => startAll(WITHOUT_SCREEN);
export const startWorkBesideScreens = () => startAll(BESIDE_SCREENS);
