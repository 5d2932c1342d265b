import { useAppStore } from "@/store/appStore";
import { deletePersistedPhoto, persistPickedPhoto } from "@/store/photos";
import { type EditForm, toEditPatch } from "./editForm";

export interface EditOutcome {
  /** What the pin is called now. */
  name: string;
  /** The new photo could not be copied: the pin keeps the one it had. */
  photoLost: boolean;
}

/** Writes a form to the pin it was opened for; null when that pin has gone meanwhile. */
export async function saveEdit(
  pinId: string,
  form: EditForm,
  iconLabel: string,
): Promise<EditOutcome | null> {
  const photo = form.photoUri;
  const copied = photo === null ? null : await persistPickedPhoto(photo).catch(() => null);
  const photoLost = photo !== null && copied === null;

  const { pins, updatePin } = useAppStore.getState();
  const pin = pins.find(({ id }) => id === pinId);
  if (!pin) {
    // A copy made for nobody.
    if (copied !== null && copied !== photo) void deletePersistedPhoto(copied);
    return null;
  }
  const photoUri = photoLost ? pin.photoUri : copied;
  const patch = toEditPatch(form, { pin, iconLabel, photoUri, now: Date.now() });
  updatePin(pinId, patch);
  return { name: patch.name, photoLost };
}
