import type { CameraService, PhotoOutcome } from "./types";

/** A phone's browser opens the camera, a desktop's the choice of a file. */
export const takePhoto: CameraService["takePhoto"] = () =>
  new Promise<PhotoOutcome>((resolve) => {
    const input = document.createElement("input");
    input.type = "file";
    input.accept = "image/*";
    input.setAttribute("capture", "environment");
    input.addEventListener("change", () => {
      const file = input.files?.[0];
      resolve(file ? { kind: "taken", uri: URL.createObjectURL(file) } : { kind: "cancelled" });
    });
    input.addEventListener("cancel", () => resolve({ kind: "cancelled" }));
    input.click();
  });
