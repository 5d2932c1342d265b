import type { StateFields } from "@/store/fields";
import { deletePersistedPhoto } from "@/store/photos";
import { keepWhere, withoutKeys } from "@/store/records";
import type { Pin, TrashedPin } from "@/store/types";
import { withRenewedExpiry } from "./pins";
import { idleRecording } from "./recordingState";
import type { GetState, SetState } from "./types";

export const TRASH_RETENTION_MS = 2_592_000_000;

export interface TrashActions {
  /** Moves a pin to the trash. A trail being recorded for it ends unsaved. */
  deletePin: (id: string) => void;
  /** Puts the pin at this place among the others, by default at the top. */
  restorePin: (id: string, index?: number) => void;
  /** Removes a pin for good, with its trail, guesses and photo. */
  purgePin: (id: string) => void;
  emptyTrash: () => void;
  /** Purges what has been in the trash for thirty days. */
  sweepTrash: () => void;
  /** Removes expired temporary pins. */
  sweepExpiredPins: () => void;
  /** The developer's reset of all pins and the trash. */
  clearPins: () => void;
}

function deletePhotos(pins: readonly Pin[]): void {
  for (const { photoUri } of pins) if (photoUri) void deletePersistedPhoto(photoUri);
}

function idsOf(pins: readonly Pin[]): Set<string> {
  return new Set(pins.map((pin) => pin.id));
}

/** Removes guesses, trails and navigation state of purged pins. */
function withoutBelongings(state: StateFields, ids: ReadonlySet<string>) {
  return {
    guesses: keepWhere(state.guesses, (guess) => !ids.has(guess.pinId)),
    trails: withoutKeys(state.trails, ids),
    trailNav: withoutKeys(state.trailNav, ids),
  };
}

/**
 * Drops an expiry that has passed in the meantime: the next sweep would delete the restored pin.
 */
function restored({ deletedAt: _, ...pin }: TrashedPin): Pin {
  if (pin.expiresAt === undefined || pin.expiresAt > Date.now()) return pin;
  const { expiresAt: _expired, ...permanent } = pin;
  return permanent;
}

export function trashActions(set: SetState, get: GetState): TrashActions {
  function purgeTrashedPins(pins: readonly TrashedPin[]): void {
    if (pins.length === 0) return;
    const ids = idsOf(pins);
    set((state) => ({
      trashedPins: state.trashedPins.filter((pin) => !ids.has(pin.id)),
      ...withoutBelongings(state, ids),
    }));
    deletePhotos(pins);
  }

  return {
    deletePin: (id) =>
      set((state) => {
        const pin = state.pins.find((other) => other.id === id);
        if (!pin) return state;
        return {
          pins: state.pins.filter((other) => other !== pin),
          trashedPins: [{ ...pin, deletedAt: Date.now() }, ...state.trashedPins],
          ...(state.recordingTrailPinId === id ? idleRecording() : {}),
        };
      }),

    restorePin: (id, index = 0) =>
      set((state) => {
        const trashed = state.trashedPins.find((pin) => pin.id === id);
        if (!trashed) return state;
        // The altitude queue may have dropped the pin while it was in the trash.
        const queue = state.pendingAltitudePinIds;
        const waits = trashed.altitudePending && !queue.includes(id);
        return {
          trashedPins: state.trashedPins.filter((pin) => pin !== trashed),
          pins: [...state.pins.slice(0, index), restored(trashed), ...state.pins.slice(index)],
          ...(waits ? { pendingAltitudePinIds: [...queue, id] } : {}),
        };
      }),

    purgePin(id) {
      const { pins, trashedPins } = get();
      const pin = [...trashedPins, ...pins].find((other) => other.id === id);
      if (!pin) return;
      set((state) => ({
        pins: keepWhere(state.pins, (other) => other.id !== id),
        trashedPins: keepWhere(state.trashedPins, (other) => other.id !== id),
        ...withoutBelongings(state, new Set([id])),
        ...(state.recordingTrailPinId === id ? idleRecording() : {}),
      }));
      deletePhotos([pin]);
    },

    emptyTrash: () => purgeTrashedPins(get().trashedPins),

    sweepTrash() {
      const cutoff = Date.now() - TRASH_RETENTION_MS;
      purgeTrashedPins(
        get().trashedPins.filter(({ deletedAt }) => deletedAt !== undefined && deletedAt <= cutoff),
      );
    },

    sweepExpiredPins() {
      const { activeNavigationPinId, navigatedPinId, recordingTrailPinId } = get();
      const { editedPinId, unsavedPin } = get();
      if (navigatedPinId !== activeNavigationPinId) {
        // The app was closed on the way to this pin. If it has expired since, the user may still need it.
        const pins = withRenewedExpiry(get().pins, navigatedPinId);
        if (pins !== get().pins) set({ pins, navigatedPinId: null });
      }
      const now = Date.now();
      // A pin that is navigated to, recorded or edited is kept until that ends.
      const inUse = [recordingTrailPinId, activeNavigationPinId, editedPinId, unsavedPin?.pinId];
      const expired = get().pins.filter(
        ({ id, expiresAt }) => expiresAt !== undefined && expiresAt <= now && !inUse.includes(id),
      );
      if (expired.length === 0) return;
      const ids = idsOf(expired);
      set((state) => ({
        pins: state.pins.filter((pin) => !ids.has(pin.id)),
        guesses: keepWhere(state.guesses, (guess) => !ids.has(guess.pinId)),
      }));
      deletePhotos(expired);
    },

    clearPins() {
      const gone = [...get().pins, ...get().trashedPins];
      const ids = idsOf(gone);
      set((state) => ({
        pins: [],
        trashedPins: [],
        guesses: keepWhere(state.guesses, (guess) => !ids.has(guess.pinId)),
      }));
      deletePhotos(gone);
    },
  };
}
