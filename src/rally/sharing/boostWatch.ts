import { shallow } from "zustand/shallow";
import { rwarn } from "@/location/log";
import { onAppStateChange } from "@/platform/appState";
import { isGpsKilled } from "@/platform/gpsKillSwitch";
import { LocationAccuracy, type LocationFix, watchPosition } from "@/platform/location";
import { RALLY_UPDATE_PROFILES } from "@/rules/rally";
import { onceHydrated, useAppStore } from "@/store/appStore";
import { rallyConsumer } from "./consumer";

/** Half the boost interval, so that a fix is there whenever the next publish is due. */
const INTERVAL_MS = RALLY_UPDATE_PROFILES.boost.intervalMs / 2;

async function publish(fix: LocationFix): Promise<void> {
  try {
    await rallyConsumer.handle([fix]);
  } catch (error) {
    rwarn("[rally] boost fix not published:", error);
  }
}

/**
 * Watches the position during a boost. The location service keeps its normal interval, because Android
 * doesn't let an app change it from the background.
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
      { onFix: (fix) => void publish(fix) },
    );
  }

  const cancelStart = onceHydrated(watch);
  const stopStore = useAppStore.subscribe(
    (state) => [state.activeRally?.id, state.rallyUpdateMode, state.devGpsKillSwitch],
    watch,
    { equalityFn: shallow },
  );
  // Android ends a watch when the app goes to the background, but not one that was started there.
  const stopAppState = onAppStateChange(watch);
  return () => {
    cancelStart();
    stopStore();
    stopAppState();
    stopWatch();
  };
}
