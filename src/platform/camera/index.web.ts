import { pickFile } from "@/platform/pickFile";
import type { CameraService, PhotoOutcome } from "./types";

/** Longer side of a stored photo in px. A list of full-size photos would need hundreds of megabytes of memory. */
const MAX_SIDE = 2048;

/**
 * Whether the browser returns white or noise instead of what a canvas shows, as a protection against fingerprinting.
 * The canvas must still be empty.
 */
function isUnreadable(context: CanvasRenderingContext2D): boolean {
  // Some browsers change each value a little, which photos survive.
  return context.getImageData(0, 0, 8, 8).data.some((value) => value > 9);
}

/**
 * Returns a copy scaled down to `MAX_SIDE`, empty if the browser lacks the memory; null for a smaller photo, or if the
 * browser would ruin it.
 */
async function shrink(photo: HTMLImageElement): Promise<Blob | null> {
  const { naturalWidth: width, naturalHeight: height } = photo;
  const scale = MAX_SIDE / Math.max(width, height);
  if (scale >= 1) return null;
  const canvas = document.createElement("canvas");
  canvas.width = Math.round(width * scale);
  canvas.height = Math.round(height * scale);
  const context = canvas.getContext("2d")!;
  if (isUnreadable(context)) return null;
  context.drawImage(photo, 0, 0, canvas.width, canvas.height);
  // Not `toBlob`: on a busy page, Chrome delays it for up to 7 s, and the pin may be saved without its photo.
  const copy = await fetch(canvas.toDataURL("image/jpeg", 0.8));
  return copy.blob();
}

/** Turns the chosen file into a photo, scaled down if it is large. Fails if the browser can't decode it. */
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
