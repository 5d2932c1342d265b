import { useAppStore } from "@/store/appStore";
import { deletePersistedPhoto, persistPickedPhoto } from "@/store/photos";
import { type EditForm, mergeEdits, type PinEditPatch, toEditForm, toEditPatch } from "./editForm";

export interface SavedEdit {
  pinId: string;
  patch: PinEditPatch;
  /** The new photo could not be copied: the pin keeps the one it had. */
  photoLost: boolean;
}

/**
 * Copies a new photo and returns what to write to the pin; null if the pin is gone. Fields that the
 * user hasn't changed keep what another window has written meanwhile.
 */
export async function prepareEdit(
  pinId: string,
  opened: EditForm,
  edited: EditForm,
  iconLabel: string,
): Promise<SavedEdit | null> {
  const isPhotoNew = edited.photoUri !== opened.photoUri;
  const photo = isPhotoNew ? edited.photoUri : null;
  const copied = photo === null ? null : await persistPickedPhoto(photo).catch(() => null);
  const photoLost = photo !== null && copied === null;

  const { pins, groups } = useAppStore.getState();
  const pin = pins.find(({ id }) => id === pinId);
  if (!pin) {
    // The pin is gone, so nothing refers to the copied photo.
    if (copied !== null && copied !== photo) void deletePersistedPhoto(copied);
    return null;
  }
  const photoUri = isPhotoNew && !photoLost ? copied : pin.photoUri;
  const form = mergeEdits(opened, edited, toEditForm(pin, groups));
  const patch = toEditPatch(form, { pin, iconLabel, photoUri, now: Date.now() });
  return { pinId, patch, photoLost };
}

export function applyEdit({ pinId, patch }: SavedEdit): void {
  const { updatePin, assignPinToGroup } = useAppStore.getState();
  const { groupId, ...fields } = patch;
  updatePin(pinId, fields);
  assignPinToGroup(pinId, groupId);
}
