/*
 * Changes user settings: onboarding, compass, weather slots, geocache search and developer
 * switches. Values with rules are brought into shape before they are stored, such as the heading
 * trim, which is rounded and limited. The GPS switch also acts outside the store, through
 * setGpsKilled.
 */
import type { NorthMode } from "@/geo/types";
import { setGpsKilled } from "@/platform/gpsKillSwitch";
import { perfLog } from "@/platform/perfLog";
import { assignWeatherSlot, type WeatherModuleId } from "@/rules/weatherSlots";
import { defaultGeocacheSearchPrefs } from "@/store/fields";
import type { GeocacheSearchPrefs } from "@/store/types";
import type { SetState } from "./types";

const HEADING_TRIM_MAX_DEG = 10;

export interface SettingsActions {
  completeOnboarding: () => void;
  resetOnboarding: () => void;
  setNorthMode: (mode: NorthMode) => void;
  /** Rounded to whole degrees and limited to ±10°. */
  setHeadingTrim: (deg: number) => void;
  /** A module that is in the other slot swaps places. */
  setWeatherSlot2: (id: WeatherModuleId) => void;
  setWeatherSlot3: (id: WeatherModuleId) => void;
  toggleCompassGroupHidden: (key: string) => void;
  showAllCompassGroups: () => void;
  setGeocacheSearch: (patch: Partial<GeocacheSearchPrefs>) => void;
  resetGeocacheSearch: () => void;
  setDevStoreScreenshots: (on: boolean) => void;
  setDevGpsKillSwitch: (on: boolean) => void;
}

export function settingsActions(set: SetState): SettingsActions {
  return {
    // New users don't see notices about earlier changes.
    completeOnboarding: () =>
      set({
        hasCompletedOnboarding: true,
        hasSeenWhatsNew120: true,
        hasSeenWhatsNew13: true,
        hasSeenWhatsNew14: true,
        hasSeenWhatsNew15: true,
        hasSeenWhatsNew16: true,
        hasSeenWhatsNew17: true,
        hasSeenWhatsNew18: true,
        hasSeenWhatsNew19: true,
        hasSeenWhatsNew110: true,
        hasSeenGameMode: true,
        hasSeenRally: true,
      }),
    // The hasSeen flags keep their values, so a reset doesn't bring the notices back.
    resetOnboarding: () => set({ hasCompletedOnboarding: false }),

    setNorthMode: (northMode) => set({ northMode }),

    setHeadingTrim(deg) {
      // NaN would pass through the rounding and both limits, so it is ignored, as are the
      // infinities, and the old trim stays.
      if (!Number.isFinite(deg)) return;
      // Halves round upwards: 2.5 gives 3 and -2.5 gives -2. The limit comes afterwards, so 10.6
      // becomes 11 and then 10.
      const whole = Math.floor(deg + 0.5);
      // Adding 0 turns -0 into 0.
      const headingTrim =
        Math.min(HEADING_TRIM_MAX_DEG, Math.max(-HEADING_TRIM_MAX_DEG, whole)) + 0;
      set({ headingTrim });
    },

    setWeatherSlot2: (id) => set((state) => assignWeatherSlot(2, id, state)),
    setWeatherSlot3: (id) => set((state) => assignWeatherSlot(3, id, state)),

    // The list names the hidden groups, so a group that was just added is shown. deleteGroup takes
    // a deleted group's id out again.
    toggleCompassGroupHidden: (key) =>
      set(({ hiddenCompassGroupIds: hidden }) => ({
        hiddenCompassGroupIds: hidden.includes(key)
          ? hidden.filter((other) => other !== key)
          : [...hidden, key],
      })),
    showAllCompassGroups: () =>
      set((state) =>
        state.hiddenCompassGroupIds.length === 0 ? state : { hiddenCompassGroupIds: [] },
      ),

    // Keys missing from the patch keep their values, but a key that is present with undefined
    // overwrites the stored one.
    setGeocacheSearch: (patch) =>
      set(({ geocacheSearch }) => ({ geocacheSearch: { ...geocacheSearch, ...patch } })),
    resetGeocacheSearch: () => set({ geocacheSearch: defaultGeocacheSearchPrefs() }),

    // Switching off also clears the chosen fixture, so none stays active without the mode.
    setDevStoreScreenshots: (devStoreScreenshots) =>
      set(
        devStoreScreenshots
          ? { devStoreScreenshots }
          : { devStoreScreenshots, activeScreenshotFixtureId: null },
      ),
    // setGpsKilled runs before the store changes, so code that reacts to the stored flag runs
    // after it.
    setDevGpsKillSwitch(on) {
      setGpsKilled(on);
      perfLog("GPS", "kill-switch", { on });
      set({ devGpsKillSwitch: on });
    },
  };
}
