import { TEMPORARY_PIN_LIFETIME_MS } from "@/store/appStore";
import type { Pin, PinGroup } from "@/store/types";

/** What the edit sheet changes, as it stands in its fields. */
export interface EditForm {
  name: string;
  category: string;
  photoUri: string | null;
  groupId: string | null;
  favorite: boolean;
  notes: string;
  temporary: boolean;
}

/** All seven fields are always there: one that is undefined removes it from the pin. */
interface PinEditPatch {
  name: string;
  category: string;
  photoUri: string | null;
  groupId: string | null;
  favorite: boolean;
  notes: string | undefined;
  expiresAt: number | undefined;
}

export function toEditForm(pin: Pin, groups: readonly PinGroup[]): EditForm {
  return {
    name: pin.name,
    category: pin.category,
    photoUri: pin.photoUri,
    groupId: groups.some(({ id }) => id === pin.groupId) ? pin.groupId! : null,
    favorite: pin.favorite === true,
    notes: pin.notes ?? "",
    temporary: pin.expiresAt !== undefined,
  };
}

/** The fields that a person has changed since the form was opened, and the rest as it is by now. */
export function mergeEdits(opened: EditForm, edited: EditForm, current: EditForm): EditForm {
  const changed = Object.entries(edited).filter(
    ([field, value]) => value !== opened[field as keyof EditForm],
  );
  return { ...current, ...Object.fromEntries(changed) };
}

interface Saved {
  pin: Pin;
  /** For a pin whose name was cleared. */
  iconLabel: string;
  /** Where the photo now lies. */
  photoUri: string | null;
  now: number;
}

export function toEditPatch(
  form: EditForm,
  { pin, iconLabel, photoUri, now }: Saved,
): PinEditPatch {
  const isRunning = pin.expiresAt !== undefined && pin.expiresAt > now;
  return {
    name: form.name.trim() || iconLabel,
    category: form.category,
    photoUri,
    groupId: form.groupId,
    favorite: form.favorite,
    notes: form.notes.trim() || undefined,
    // A pin that expired while it was edited would be deleted right after it is saved.
    expiresAt: !form.temporary
      ? undefined
      : isRunning
        ? pin.expiresAt
        : now + TEMPORARY_PIN_LIFETIME_MS,
  };
}
