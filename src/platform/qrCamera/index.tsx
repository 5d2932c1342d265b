import { Camera, CameraView } from "expo-camera";
import { useEffect, useEffectEvent, useState } from "react";
import { StyleSheet } from "react-native";
import { onAppStateChange } from "@/platform/appState";
import type { QrCameraProps, QrCameraView } from "./types";

/**
 * Maximum number of permission requests in a row: after a denial, the app asks a second time. Android
 * asks a third time only if the dialog was dismissed without an answer, and that could go on for ever.
 */
const MAX_REQUESTS = 2;

export const QrCamera: QrCameraView = ({ onRead, onBlockedChange }: QrCameraProps) => {
  const [isGranted, setGranted] = useState(false);
  const tell = useEffectEvent((granted: boolean) => {
    setGranted(granted);
    onBlockedChange(!granted);
  });
  useEffect(() => {
    let isOver = false;
    async function ask(): Promise<boolean> {
      let answer = await Camera.getCameraPermissionsAsync();
      for (let asked = 0; asked < MAX_REQUESTS && !isOver; asked++) {
        if (answer.granted || !answer.canAskAgain) break;
        answer = await Camera.requestCameraPermissionsAsync();
      }
      return answer.granted;
    }
    const told = (granted: boolean) => {
      if (!isOver) tell(granted);
    };
    ask().then(told, () => told(false));
    // The user may have granted the permission in the system settings.
    const stopListening = onAppStateChange((state) => {
      if (state !== "active") return;
      Camera.getCameraPermissionsAsync().then(
        ({ granted }) => {
          if (granted) told(true);
        },
        () => {},
      );
    });
    return () => {
      isOver = true;
      stopListening();
    };
  }, []);
  return (
    isGranted && (
      <CameraView
        style={StyleSheet.absoluteFill}
        barcodeScannerSettings={{ barcodeTypes: ["qr"] }}
        onBarcodeScanned={({ data }) => onRead(data)}
        onMountError={() => onBlockedChange(true)}
      />
    )
  );
};
