import { countSteps } from "@/platform/steps";
import { getStepPermission, onStepPermissionChange } from "@/sensors/steps";
import { onceHydrated, useAppStore } from "@/store/appStore";

/**
 * Counts the steps of a recording as they are made: Play services may lack their permission, or fail.
 * The store keeps the count, so that a restart of the app loses none of it.
 */
export function startLiveStepCount(): () => void {
  let starts = 0;
  let stopCounter = () => {};

  async function restart(): Promise<void> {
    const own = ++starts;
    stopCounter();
    if (useAppStore.getState().recordingTrailPinId === null) return;
    const { granted } = await getStepPermission();
    if (!granted || own !== starts) return;
    const { recordingSteps, setRecordingSteps } = useAppStore.getState();
    stopCounter = countSteps((steps) => setRecordingSteps(recordingSteps + steps));
  }

  const stopFollowing = onceHydrated(() =>
    useAppStore.subscribe(
      (state) => state.recordingStartedAt,
      () => void restart(),
      { fireImmediately: true },
    ),
  );
  const stopPermission = onStepPermissionChange(() => void restart());
  return () => {
    starts += 1;
    stopCounter();
    stopFollowing();
    stopPermission();
  };
}
