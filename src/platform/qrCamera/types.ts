import type { ComponentType } from "react";

export interface QrCameraProps {
  /** Gets the text of the QR code in view, again and again for as long as it is there. */
  onRead: (text: string) => void;
  /** Whether there is no camera, or none that may be used; told once that is known. */
  onBlockedChange: (isBlocked: boolean) => void;
}

/** Fills its parent with what the camera sees. It asks for the camera by itself. */
export type QrCameraView = ComponentType<QrCameraProps>;
