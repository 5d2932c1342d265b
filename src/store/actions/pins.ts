/*
 * Adds and edits saved pins and keeps the queue of pins that wait for an altitude. A new pin goes
 * to the top of the list and is queued if its altitude is pending. Applying an altitude clears the
 * pin's flag but leaves the queue alone, so the id has to be dequeued separately. Pins are
 * replaced by copies, not changed in place.
 */
import { deletePersistedPhoto } from "@/store/photos";
import { isPlace } from "@/store/places";
import { generateId, replaceById } from "@/store/records";
import type { NewPin, Pin, PinAltitude, PinPatch } from "@/store/types";
import type { GetState, SetState } from "./types";

/** Lifetime of a temporary pin. */
export const TEMPORARY_PIN_LIFETIME_MS = 86_400_000;

export interface PinActions {
  /** Returns the new pin's id. Throws if there is no such position: the store would drop the pin. */
  addPin: (record: NewPin) => string;
  markPinSeen: (id: string) => void;
  /** `skipPhotoCleanup` keeps the file of the replaced photo, for a caller that still needs it. */
  updatePin: (id: string, patch: PinPatch, options?: { skipPhotoCleanup?: boolean }) => void;
  assignPinToGroup: (id: string, groupId: string | null) => void;
  enqueuePendingAltitudePin: (id: string) => void;
  dequeuePendingAltitudePin: (id: string) => void;
  applyPinAltitude: (id: string, result: PinAltitude) => void;
}

/** A field that is present but undefined clears the pin's field. */
function patched(pin: Pin, patch: PinPatch): Pin {
  // The spread copies undefined as a value, and the key would still exist, so such keys are
  // deleted from the copy.
  const next: Record<string, unknown> = { ...pin, ...patch };
  for (const key of Object.keys(patch)) if (next[key] === undefined) delete next[key];
  return next as unknown as Pin;
}

/** Gives an expired temporary pin its full lifetime again. */
export function withRenewedExpiry(pins: Pin[], id: string | null): Pin[] {
  const now = Date.now();
  // A pin without expiresAt counts as Infinity and is not expired; one that ends exactly now is. A
  // null id matches no pin.
  const expired = pins.find((pin) => pin.id === id && (pin.expiresAt ?? Infinity) <= now);
  // The same array tells the caller that nothing was renewed: sweepExpiredPins compares by
  // reference before it writes.
  if (!expired) return pins;
  return replaceById(pins, expired.id, (pin) => ({
    ...pin,
    expiresAt: now + TEMPORARY_PIN_LIFETIME_MS,
  }));
}

export function pinActions(set: SetState, get: GetState<PinActions & { pins: Pin[] }>): PinActions {
  return {
    addPin(record) {
      if (!isPlace(record)) throw new RangeError("A pin needs a possible position");
      // The fields after the spread override any of the same name in the record.
      const pin: Pin = { ...record, id: generateId(), createdAt: Date.now(), unseen: true };
      set(({ pins }) => ({ pins: [pin, ...pins] }));
      if (pin.altitudePending) get().enqueuePendingAltitudePin(pin.id);
      return pin.id;
    },

    markPinSeen: (id) =>
      set((state) =>
        state.pins.some((pin) => pin.id === id && pin.unseen)
          ? { pins: replaceById(state.pins, id, (pin) => ({ ...pin, unseen: false })) }
          : state,
      ),

    updatePin(id, patch, options) {
      // Read before the change, because the old photo's URI is needed afterwards to delete its
      // file.
      const before = get().pins.find((pin) => pin.id === id);
      if (!before) return;
      set(({ pins, recordingTrailPinId, recordingAutoCreatedPin }) => {
        // The edited mark keeps discardUnusedTrailPin from purging this pin if its recording ends
        // without a trail.
        const isRecorded = recordingAutoCreatedPin && recordingTrailPinId === id;
        const edit: PinPatch = isRecorded ? { ...patch, edited: true } : patch;
        return { pins: replaceById(pins, id, (pin) => patched(pin, edit)) };
      });
      // An undefined photoUri counts as null, so clearing the photo deletes its file too, while a
      // patch without the key leaves the file alone.
      const replaced = "photoUri" in patch && before.photoUri !== (patch.photoUri ?? null);
      if (replaced && before.photoUri && !options?.skipPhotoCleanup) {
        void deletePersistedPhoto(before.photoUri);
      }
    },

    assignPinToGroup: (id, groupId) =>
      set(({ pins }) => ({ pins: replaceById(pins, id, (pin) => ({ ...pin, groupId })) })),

    enqueuePendingAltitudePin: (id) =>
      set((state) =>
        state.pendingAltitudePinIds.includes(id)
          ? state
          : { pendingAltitudePinIds: [...state.pendingAltitudePinIds, id] },
      ),

    dequeuePendingAltitudePin: (id) =>
      set((state) =>
        state.pendingAltitudePinIds.includes(id)
          ? { pendingAltitudePinIds: state.pendingAltitudePinIds.filter((other) => other !== id) }
          : state,
      ),

    // A result without pressureAtSave keeps the value that the pin already has.
    applyPinAltitude: (id, { pressureAtSave, ...altitude }) =>
      set(({ pins }) => ({
        pins: replaceById(pins, id, (pin) => ({
          ...pin,
          ...altitude,
          ...(pressureAtSave === undefined ? {} : { pressureAtSave }),
          altitudePending: false,
        })),
      })),
  };
}
