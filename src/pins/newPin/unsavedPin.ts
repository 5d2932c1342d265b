import { inTime } from "@/lib/inTime";
import { findLostPhoto } from "@/platform/camera";
import { withWindowLock } from "@/platform/windowLock";
import { flushPersistedState, onceHydrated, useAppStore } from "@/store/appStore";
import { isPlace } from "@/store/places";
import type { UnsavedPin } from "@/store/types";

/** A form for a new pin without a place isn't opened again after this time: the user may be elsewhere. */
const MAX_AGE_MS = 3_600_000;
/** The camera opens even if the storage doesn't respond. */
const STORE_TIMEOUT_MS = 1000;

/** Held by the window that has a changed form, so that no other window opens its copy. */
export const FORM_LOCK = "pinForm";

export type UnsavedForm = Omit<UnsavedPin, "leftAt">;

/** Stores the form for a pin, in case the system ends the app while another one is in front. */
export async function keepUnsavedPin(pin: UnsavedForm): Promise<void> {
  useAppStore.getState().setUnsavedPin({ ...pin, leftAt: Date.now() });
  await inTime(flushPersistedState(), STORE_TIMEOUT_MS).catch(() => {});
}

/** Opens the form again if the process or the window ended while another app was in front. */
export function reopenUnsavedPin(): () => void {
  async function reopen(): Promise<void> {
    const { unsavedPin, setUnsavedPin, setPendingPinSeed, setEditedPinId } = useAppStore.getState();
    if (!unsavedPin) return;
    const { leftAt, photoUri, pinId } = unsavedPin;
    const hasPlace = pinId !== undefined || isPlace(unsavedPin);
    if (Date.now() - leftAt > MAX_AGE_MS && !hasPlace) return setUnsavedPin(null);
    // A temporary pin that is marked as edited isn't deleted when its time is up.
    if (pinId !== undefined) setEditedPinId(pinId);
    setPendingPinSeed({ ...unsavedPin, photoUri: findLostPhoto(leftAt, photoUri) });
  }
  return onceHydrated(() => withWindowLock(FORM_LOCK, reopen, { ifAvailable: true }));
}
