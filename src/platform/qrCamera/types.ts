import type { ComponentType } from "react";

export interface QrCameraProps {
  /** Called with the text of the QR code in view, repeatedly while it is visible. */
  onRead: (text: string) => void;
  /** Reports whether the camera is missing or not permitted, once known. */
  onBlockedChange: (isBlocked: boolean) => void;
}

/** Camera image that fills its parent. Requests the camera permission itself. */
export type QrCameraView = ComponentType<QrCameraProps>;
