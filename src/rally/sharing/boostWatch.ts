import { shallow } from "zustand/shallow";
import { rwarn } from "@/location/log";
import { onAppStateChange } from "@/platform/appState";
import { isGpsKilled } from "@/platform/gpsKillSwitch";
import { LocationAccuracy, type LocationFix, watchPosition } from "@/platform/location";
import { RALLY_UPDATE_PROFILES } from "@/rules/rally";
import { onceHydrated, useAppStore } from "@/store/appStore";
import { rallyConsumer } from "./consumer";

/** Half the boost interval: a fix that comes too early is followed by another in time. */
const INTERVAL_MS = RALLY_UPDATE_PROFILES.boost.intervalMs / 2;

async function share(fix: LocationFix): Promise<void> {
  try {
    await rallyConsumer.handle([fix]);
  } catch (error) {
    rwarn("[rally] a position between those of the service is lost:", error);
  }
}

/**
 * Takes fixes at the boost interval during a boost. The location service keeps its normal interval, since
 * the system doesn't let the app change it from the background.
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
  const stopStore = useAppStore.subscribe(
    (state) => [state.activeRally?.id, state.rallyUpdateMode, state.devGpsKillSwitch],
    watch,
    { equalityFn: shallow },
  );
  // The system ends every watch when the app goes to the background; one that starts there goes on.
  const stopAppState = onAppStateChange(watch);
  return () => {
    cancelStart();
    stopStore();
    stopAppState();
    stopWatch();
  };
}
