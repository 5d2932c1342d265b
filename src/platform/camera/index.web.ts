import { pickFile } from "@/platform/pickFile";
import type { CameraService, PhotoOutcome } from "./types";

/** Checks that the browser can decode the chosen file as an image. */
async function asPhoto(file: File): Promise<PhotoOutcome> {
  const uri = URL.createObjectURL(file);
  const image = new Image();
  image.src = uri;
  try {
    await image.decode();
    return { kind: "taken", uri };
  } catch {
    URL.revokeObjectURL(uri);
    return { kind: "failed" };
  }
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
