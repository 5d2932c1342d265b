import type { CameraService, PhotoOutcome } from "./types";

/** A chosen file may be anything, or a picture that this browser can't show. */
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

/** A phone's browser opens the camera, a desktop's the choice of a file. */
export const takePhoto: CameraService["takePhoto"] = () =>
  new Promise<PhotoOutcome>((resolve) => {
    const input = document.createElement("input");
    input.type = "file";
    input.accept = "image/*";
    input.setAttribute("capture", "environment");
    input.addEventListener("change", () => {
      const file = input.files?.[0];
      resolve(file ? asPhoto(file) : { kind: "cancelled" });
    });
    input.addEventListener("cancel", () => resolve({ kind: "cancelled" }));
    input.click();
  });

export const readCameraPermission: CameraService["readCameraPermission"] = async () => {
  const { state } = await navigator.permissions.query({ name: "camera" });
  return state === "prompt" ? "undetermined" : state;
};
