import { countSteps } from "@/platform/steps";
import { getStepPermission, onStepPermissionChange } from "@/sensors/steps";
import { onceHydrated, useAppStore } from "@/store/appStore";

/**
 * Counts steps live during a recording, for phones whose Play services can't supply a step history. The
 * count is kept in the store, so it survives a restart of the app. Returns a function that stops it.
 */
export function startLiveStepCount(): () => void {
  /** Identifies the latest start, which cancels earlier ones. */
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
