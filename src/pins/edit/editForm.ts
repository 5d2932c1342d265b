import type { PinForm } from "@/pins/newPin/pinDraft";
import { TEMPORARY_PIN_LIFETIME_MS } from "@/store/appStore";
import type { PendingPinSeed, Pin, PinGroup } from "@/store/types";

/** Fields of the edit form. */
export interface EditForm extends PinForm {
  category: string;
  photoUri: string | null;
  favorite: boolean;
}

/** All fields are always present; undefined removes a field from the pin. */
export type PinEditPatch = ReturnType<typeof toEditPatch>;

export function toEditForm(pin: Pin, groups: readonly PinGroup[]): EditForm {
  return {
    name: pin.name,
    category: pin.category,
    photoUri: pin.photoUri,
    groupId: groups.some(({ id }) => id === pin.groupId) ? pin.groupId! : null,
    newGroup: null,
    favorite: pin.favorite === true,
    notes: pin.notes ?? "",
    temporary: pin.expiresAt !== undefined,
  };
}

/** The form as it was when the process ended. */
export function restoreEdits(opened: EditForm, { name, form, photoUri }: PendingPinSeed): EditForm {
  return {
    ...opened,
    ...form,
    name,
    category: form?.category ?? opened.category,
    // A reloaded page has lost the chosen photo: the pin must not lose its own as well.
    photoUri: photoUri === undefined ? opened.photoUri : photoUri,
  };
}

/** The fields the user has changed, and the current values of all others. */
export function mergeEdits(opened: EditForm, edited: EditForm, current: EditForm): EditForm {
  const changed = Object.entries(edited).filter(
    ([field, value]) => value !== opened[field as keyof EditForm],
  );
  return { ...current, ...Object.fromEntries(changed) };
}

interface Saved {
  pin: Pin;
  /** Name of the category, used if the name is empty. */
  iconLabel: string;
  /** URI of the stored photo. */
  photoUri: string | null;
  now: number;
}

export function toEditPatch(form: EditForm, { pin, iconLabel, photoUri, now }: Saved) {
  const { newGroup: _, temporary, ...fields } = form;
  const isRunning = pin.expiresAt !== undefined && pin.expiresAt > now;
  return {
    ...fields,
    name: form.name.trim() || iconLabel,
    photoUri,
    notes: form.notes.trim() || undefined,
    // A pin that expired while it was edited would be deleted right after it is saved.
    expiresAt: !temporary ? undefined : isRunning ? pin.expiresAt : now + TEMPORARY_PIN_LIFETIME_MS,
  };
}
