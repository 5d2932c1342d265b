import { pickFile } from "@/platform/pickFile";
import type { CameraService, PhotoOutcome } from "./types";

/** Length of a stored photo's longer side, in px: a list of full-size photos needs hundreds of megabytes. */
const MAX_SIDE = 2048;

/** Returns a copy within `MAX_SIDE`; null if the photo isn't larger. The copy is empty if there is no memory for it. */
async function shrink(photo: HTMLImageElement): Promise<Blob | null> {
  const { naturalWidth: width, naturalHeight: height } = photo;
  const scale = MAX_SIDE / Math.max(width, height);
  if (scale >= 1) return null;
  const canvas = document.createElement("canvas");
  canvas.width = Math.round(width * scale);
  canvas.height = Math.round(height * scale);
  canvas.getContext("2d")!.drawImage(photo, 0, 0, canvas.width, canvas.height);
  // `toBlob` waits until the page is idle, for up to 7 s, and the pin would be saved without its photo.
  const copy = await fetch(canvas.toDataURL("image/jpeg", 0.8));
  return copy.blob();
}

/** Checks that the browser can decode the chosen file as an image, and scales down a large one. */
async function asPhoto(file: File): Promise<PhotoOutcome> {
  const uri = URL.createObjectURL(file);
  const image = new Image();
  image.src = uri;
  try {
    await image.decode();
  } catch {
    URL.revokeObjectURL(uri);
    return { kind: "failed" };
  }
  const copy = await shrink(image).catch(() => null);
  if (!copy?.size) return { kind: "taken", uri };
  URL.revokeObjectURL(uri);
  return { kind: "taken", uri: URL.createObjectURL(copy) };
}

/** Opens the camera in a phone's browser and a file picker on a desktop. */
export const takePhoto: CameraService["takePhoto"] = async (beforeOpening) => {
  // Not awaited: some browsers open a picker only within the press.
  void beforeOpening?.();
  const file = await pickFile({ accept: "image/*", capture: "environment" });
  return file ? asPhoto(file) : { kind: "cancelled" };
};

export const readCameraPermission: CameraService["readCameraPermission"] = async () => {
  const { state } = await navigator.permissions.query({ name: "camera" });
  return state === "prompt" ? "undetermined" : state;
};

/** A page that was reloaded has lost the chosen file. */
export const findLostPhoto: CameraService["findLostPhoto"] = (_, replacedUri) =>
  replacedUri?.startsWith("blob:") ? undefined : replacedUri;
