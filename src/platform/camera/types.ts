/** Result of a photo request. */
export type PhotoOutcome =
  | { kind: "taken"; uri: string }
  | { kind: "cancelled" }
  /** No camera permission. */
  | { kind: "denied" }
  | { kind: "failed" };

export type CameraPermission = "granted" | "denied" | "undetermined";

export interface CameraService {
  /** Reads the permission without opening a dialog. */
  readCameraPermission: () => Promise<CameraPermission>;
  /** Takes one photo. Its file is temporary and must be copied to be kept. */
  takePhoto: () => Promise<PhotoOutcome>;
}
