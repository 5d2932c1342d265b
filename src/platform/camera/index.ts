import { Directory, File, Paths } from "expo-file-system";
import * as ImagePicker from "expo-image-picker";
import { ignoreSecondTap } from "@/platform/doubleTap";
import type { CameraService } from "./types";

const QUALITY = 0.5;

export const takePhoto: CameraService["takePhoto"] = async (beforeOpening) => {
  ignoreSecondTap();
  try {
    const { granted } = await ImagePicker.requestCameraPermissionsAsync();
    if (!granted) return { kind: "denied" };
    await beforeOpening?.();
    const result = await ImagePicker.launchCameraAsync({ mediaTypes: "images", quality: QUALITY });
    const uri = result.canceled ? undefined : result.assets[0]?.uri;
    return uri ? { kind: "taken", uri } : { kind: "cancelled" };
  } catch {
    return { kind: "failed" };
  }
};

export const readCameraPermission: CameraService["readCameraPermission"] = async () =>
  (await ImagePicker.getCameraPermissionsAsync()).status;

/**
 * The library's own `getPendingResultAsync` knows only of windows that were closed in order, not of an
 * ended process. Either way, the file that the camera wrote to is left in the library's folder.
 */
export const findLostPhoto: CameraService["findLostPhoto"] = (sinceMs, replacedUri = null) => {
  try {
    const files = new Directory(Paths.cache, "ImagePicker").list();
    const photo = files.find(
      // Empty if the user took no photo.
      (file) => file instanceof File && file.size > 0 && (file.lastModified ?? 0) >= sinceMs,
    );
    return photo?.uri ?? replacedUri;
  } catch {
    return replacedUri;
  }
};
