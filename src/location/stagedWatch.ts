/*
 * Feeds the store's shared position from the staged scene: at once when a scene starts or the
 * navigation target changes, then once a second until the scene or the watch ends. Each change of
 * scene goes through `follow`, which owns the single timer.
 */
import { useAppStore } from "@/store/appStore";

const INTERVAL_MS = 1000;

function tell(): void {
  const { staged, activeNavigationPinId, setSharedUserLocation } = useAppStore.getState();
  if (!staged) return;
  const isOnTheWay = activeNavigationPinId !== null;
  const { latitude, longitude, accuracyM, speedMps } =
    (isOnTheWay && staged.fixOnTheWay) || staged.fix;
  setSharedUserLocation({
    latitude,
    longitude,
    accuracy: accuracyM,
    speed: speedMps,
    timestamp: Date.now(),
    altitude: null,
    altitudeAccuracy: null,
    mocked: false,
  });
}

/** While a scene is staged, the phone is where the scene has it. */
export function startStagedWatch(): () => void {
  let timer: ReturnType<typeof setInterval> | undefined;
  function follow(isStaged: boolean) {
    // Clearing first keeps a change from one scene straight to another from leaving two timers
    // running.
    clearInterval(timer);
    if (!isStaged) return;
    useAppStore.setState({
      locationPermissionStatus: "granted",
      locationUnavailableReason: null,
      locationLockFailed: false,
    });
    tell();
    timer = setInterval(tell, INTERVAL_MS);
  }
  // The subscription reports only changes, so a scene staged before this call is picked up here.
  follow(useAppStore.getState().staged !== null);
  const endStoreWatch = useAppStore.subscribe((state, before) => {
    if (state.staged !== before.staged) {
      // Nobody may take the scene's place for their own.
      if (!state.staged) state.setSharedUserLocation(null);
      follow(state.staged !== null);
    } else if (state.activeNavigationPinId !== before.activeNavigationPinId) tell();
  });
  return () => {
    endStoreWatch();
    clearInterval(timer);
  };
}
