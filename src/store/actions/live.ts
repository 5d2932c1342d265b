/*
 * Keeps short-lived state: the shared user location, the pin being navigated to and a counter of
 * GPS activity. Navigation starts and ends through one action, which sets the pin id, its target
 * and navigatedPinId together.
 */
import type { LatLng } from "@/geo/types";
import { getAppState } from "@/platform/appState";
import { perfLog } from "@/platform/perfLog";
import type { StateFields } from "@/store/fields";
import type { SharedUserLocation } from "@/store/types";
import type { GetState, SetState } from "./types";

export interface LiveActions {
  setSharedUserLocation: (location: SharedUserLocation | null) => void;
  /** Takes the position too, since the target need not be a saved pin. */
  setActiveNavigationPinId: (id: string | null, position?: LatLng | null) => void;
  bumpGpsActivityTick: () => void;
}

export function liveActions(set: SetState, get: GetState<StateFields>): LiveActions {
  // Kept in the closure, not in the store, since it only serves the log. The first call logs -1.
  let locationSetAt: number | null = null;
  return {
    setSharedUserLocation(sharedUserLocation) {
      const now = Date.now();
      const msSinceLast = locationSetAt === null ? -1 : now - locationSetAt;
      locationSetAt = now;
      perfLog("STORE", "setSharedUserLocation", { msSinceLast });
      set({ sharedUserLocation });
    },
    // Ending navigation while the app isn't active keeps navigatedPinId. sweepExpiredPins later
    // finds that it differs from the active id and renews that pin if it has expired.
    setActiveNavigationPinId: (activeNavigationPinId, position) =>
      set(({ navigatedPinId }) => ({
        activeNavigationPinId,
        activeNavigationTarget: activeNavigationPinId === null ? null : (position ?? null),
        // In the background the screen closes only with its window, as when the app is swiped away.
        navigatedPinId:
          activeNavigationPinId ?? (getAppState() === "active" ? null : navigatedPinId),
      })),
    bumpGpsActivityTick() {
      set(({ gpsActivityTick }) => ({ gpsActivityTick: gpsActivityTick + 1 }));
      // Read after set, so that the log shows the raised count.
      perfLog("STORE", "bumpGpsActivityTick", { tickValue: get().gpsActivityTick });
    },
  };
}
