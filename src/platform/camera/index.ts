import * as ImagePicker from "expo-image-picker";
import { ignoreSecondTap } from "@/platform/doubleTap";
import type { CameraService } from "./types";

const QUALITY = 0.5;

export const takePhoto: CameraService["takePhoto"] = async () => {
  ignoreSecondTap();
  try {
    const { granted } = await ImagePicker.requestCameraPermissionsAsync();
    if (!granted) return { kind: "denied" };
    const result = await ImagePicker.launchCameraAsync({ mediaTypes: "images", quality: QUALITY });
    const uri = result.canceled ? undefined : result.assets[0]?.uri;
    return uri ? { kind: "taken", uri } : { kind: "cancelled" };
  } catch {
    return { kind: "failed" };
  }
};

export const readCameraPermission: CameraService["readCameraPermission"] = async () =>
  (await ImagePicker.getCameraPermissionsAsync()).status;
