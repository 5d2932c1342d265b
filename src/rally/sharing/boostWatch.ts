import { rwarn } from "@/location/log";
import { onAppStateChange } from "@/platform/appState";
import { isGpsKilled } from "@/platform/gpsKillSwitch";
import { LocationAccuracy, type LocationFix, watchPosition } from "@/platform/location";
import { RALLY_UPDATE_PROFILES } from "@/rules/rally";
import { onceHydrated, useAppStore } from "@/store/appStore";
import { rallyConsumer } from "./consumer";

/** Often enough that one is there whenever the next is due, also if every second one comes too early. */
const INTERVAL_MS = RALLY_UPDATE_PROFILES.boost.intervalMs / 2;

async function share(fix: LocationFix): Promise<void> {
  try {
    await rallyConsumer.handle([fix]);
  } catch (error) {
    rwarn("[rally] a position between those of the service is lost:", error);
  }
}

/**
 * Takes positions between those of the background service while somebody looks for this phone. The
 * service keeps its pace: a phone lets nobody change it from the background, so it would stay slow
 * for whoever looks, or quick until the app is opened again.
 */
export function watchWhileBoosted(): () => void {
  let stopWatch = () => {};

  function watch(): void {
    stopWatch();
    stopWatch = () => {};
    const { activeRally, rallyUpdateMode } = useAppStore.getState();
    if (!activeRally || rallyUpdateMode !== "boost" || isGpsKilled()) return;
    stopWatch = watchPosition(
      { accuracy: LocationAccuracy.high, distanceIntervalM: 0, timeIntervalMs: INTERVAL_MS },
      { onFix: (fix) => void share(fix) },
    );
  }

  const cancelStart = onceHydrated(watch);
  const stopStore = useAppStore.subscribe((state, before) => {
    const isSame =
      state.activeRally?.id === before.activeRally?.id &&
      state.rallyUpdateMode === before.rallyUpdateMode &&
      state.devGpsKillSwitch === before.devGpsKillSwitch;
    if (!isSame) watch();
  });
  // A phone ends every watch as the app leaves the screen; one that begins after that goes on.
  const stopAppState = onAppStateChange(watch);
  return () => {
    cancelStart();
    stopStore();
    stopAppState();
    stopWatch();
  };
}
