import { useAppStore } from "@/store/appStore";
import { deletePersistedPhoto, persistPickedPhoto } from "@/store/photos";
import { type EditForm, mergeEdits, toEditForm, toEditPatch } from "./editForm";

export interface EditOutcome {
  /** New name of the pin. */
  name: string;
  /** The new photo could not be copied: the pin keeps the one it had. */
  photoLost: boolean;
}

/**
 * Writes the changed fields to the pin; returns null if the pin is gone. Other fields keep changes
 * that another window has made.
 */
export async function saveEdit(
  pinId: string,
  opened: EditForm,
  edited: EditForm,
  iconLabel: string,
): Promise<EditOutcome | null> {
  const isPhotoNew = edited.photoUri !== opened.photoUri;
  const photo = isPhotoNew ? edited.photoUri : null;
  const copied = photo === null ? null : await persistPickedPhoto(photo).catch(() => null);
  const photoLost = photo !== null && copied === null;

  const { pins, groups, updatePin } = useAppStore.getState();
  const pin = pins.find(({ id }) => id === pinId);
  if (!pin) {
    // The pin is gone, so nothing refers to the copied photo.
    if (copied !== null && copied !== photo) void deletePersistedPhoto(copied);
    return null;
  }
  const photoUri = isPhotoNew && !photoLost ? copied : pin.photoUri;
  const form = mergeEdits(opened, edited, toEditForm(pin, groups));
  const patch = toEditPatch(form, { pin, iconLabel, photoUri, now: Date.now() });
  updatePin(pinId, patch);
  return { name: patch.name, photoLost };
}
