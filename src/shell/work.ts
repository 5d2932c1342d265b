import { startRemovals } from "@/account/removals";
import { startDeclinationWatch } from "@/location/declinationWatch";
import { startLocationService } from "@/location/background/service";
import { startGpsRecorder } from "@/location/gpsLog/recorder";
import { startGpsReplay } from "@/location/gpsLog/replay";
import { startLocationWatcher } from "@/location/watcher";
import { startAltitudeReconciler } from "@/pins/altitudeReconciler";
import { keepAppOffline } from "@/platform/offline";
import { answerControlKeys } from "@/platform/controlKeys";
import { watchWhileBoosted } from "@/rally/sharing/boostWatch";
import { rallyConsumer } from "@/rally/sharing/consumer";
import { endSharingWithRally, shareWithActiveRally } from "@/rally/sharing/followActiveRally";
import { answerWakePushes } from "@/rally/sharing/wakeTask";
import { startTrailElevationReconciler } from "@/trails/elevation/elevationReconciler";
import { startLiveStepCount } from "@/trails/recording/liveSteps";
import { startTrailRecorder, trailConsumer } from "@/trails/recording/recorder";
import { startTrailStepsReconciler } from "@/trails/stats/stepsReconciler";
import { startDeveloperWork } from "./developerWork";
import { followFields } from "./followers";
import { checkPhotos, logAppStates, settleLayoutDirection, showLauncherIcon } from "./startupWork";

/** Work that lasts; returns its stop. */
type Work = () => () => void;

/** For as long as the process lives, also one that the system started without a screen. */
const WITHOUT_SCREEN: readonly Work[] = [
  followFields,
  () => startLocationService([trailConsumer, rallyConsumer]),
  endSharingWithRally,
  answerWakePushes,
  watchWhileBoosted,
];

/** For as long as the app is shown. */
const BESIDE_SCREENS: readonly Work[] = [
  startLocationWatcher,
  startGpsReplay,
  startGpsRecorder,
  startTrailRecorder,
  startLiveStepCount,
  startDeclinationWatch,
  startAltitudeReconciler,
  startTrailElevationReconciler,
  startTrailStepsReconciler,
  startRemovals,
  settleLayoutDirection,
  checkPhotos,
  showLauncherIcon,
  logAppStates,
  answerControlKeys,
  keepAppOffline,
  startDeveloperWork,
  shareWithActiveRally,
];

function startAll(works: readonly Work[]): () => void {
  const stops = works.map((start) => start());
  return () => {
    for (const stop of stops) stop();
  };
}

export const startWorkWithoutScreen = () => startAll(WITHOUT_SCREEN);
export const startWorkBesideScreens = () => startAll(BESIDE_SCREENS);
