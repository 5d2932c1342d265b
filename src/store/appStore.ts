/*
 * Builds a zustand store when the module loads and hands the action creators a wrapped setter. A
 * change from an action goes through placesOnly, then withBackupQueue, and only then does zustand
 * merge it. Saving is attached once the store is complete, and the sweeps last, because they take
 * the flush function that it returns.
 */
import { create } from "zustand";
import { subscribeWithSelector } from "zustand/middleware";
import { useStoreWithEqualityFn } from "zustand/traditional";
import { cloudActions, type CloudActions } from "./actions/cloud";
import { gameActions, type GameActions } from "./actions/game";
import { groupActions, type GroupActions } from "./actions/groups";
import { liveActions, type LiveActions } from "./actions/live";
import { pinActions, type PinActions } from "./actions/pins";
import { recordingActions, type RecordingActions } from "./actions/recording";
import { plainSetters, type Setters } from "./actions/setters";
import { settingsActions, type SettingsActions } from "./actions/settings";
import { trailActions, type TrailActions } from "./actions/trails";
import { trashActions, type TrashActions } from "./actions/trash";
import { withBackupQueue } from "./backupQueue";
import { defaultFields, type StateFields } from "./fields";
import { startSweeps } from "./housekeeping";
import { placesOnly } from "./placesOnly";
import { persistStore } from "./saving/persistence";
import { asShown } from "./staged";

export { TEMPORARY_PIN_LIFETIME_MS } from "./actions/pins";
export { TRASH_RETENTION_MS } from "./actions/trash";
export { isHydrated, onceHydrated, usePersistHydrated } from "./hydration";

/**
 * An action here replaces a plain setter of the same name. The type omits that setter, and the
 * spread in the store does the same at runtime as long as `plainSetters` comes first.
 */
type OwnActions = PinActions &
  TrashActions &
  GroupActions &
  TrailActions &
  RecordingActions &
  GameActions &
  CloudActions &
  LiveActions &
  SettingsActions;

/** The fields of the state and the actions that change them. */
export type AppStoreState = StateFields & Omit<Setters, keyof OwnActions> & OwnActions;

const store = create<AppStoreState>()(
  subscribeWithSelector((anything, get, api) => {
    const set = ((change, replace) =>
      anything((state) => {
        const next = typeof change === "function" ? change(state) : change;
        // The queue compares records by identity with the state before the change, so a renamed
        // pin must be a new object to be queued. It is merged in the same update as the pin.
        return withBackupQueue(placesOnly(next, state), state);
      }, replace as false)) as typeof anything;
    // Callers of `useAppStore.setState` take the same route as the actions. Without this line
    // their edits to pins or trails would never enter the backup queue.
    api.setState = set;
    return {
      ...defaultFields(),
      ...plainSetters(set),
      ...pinActions(set, get),
      ...trashActions(set, get),
      ...groupActions(set),
      ...trailActions(set, get),
      ...recordingActions(set, get),
      ...gameActions(set, get),
      ...cloudActions(set),
      ...liveActions(set, get),
      ...settingsActions(set),
    };
  }),
);

/** The hook includes the staged fields of a fixture; `getState` and `subscribe` return the real state. */
export const useAppStore = Object.assign(
  <Selected>(
    select: (state: AppStoreState) => Selected,
    equality?: (one: Selected, other: Selected) => boolean,
  ) => useStoreWithEqualityFn(store, (state) => select(asShown(state)), equality),
  // Without its own call signature, which would ignore staged fields.
  store as Pick<typeof store, keyof typeof store>,
);

export const flushPersistedState = persistStore(useAppStore);
startSweeps(useAppStore, flushPersistedState);
