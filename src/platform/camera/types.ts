/** What became of a photo that was asked for. */
export type PhotoOutcome =
  | { kind: "taken"; uri: string }
  | { kind: "cancelled" }
  /** The camera may not be used. */
  | { kind: "denied" }
  | { kind: "failed" };

export type CameraPermission = "granted" | "denied" | "undetermined";

export interface CameraService {
  /** Asks nobody. */
  readCameraPermission: () => Promise<CameraPermission>;
  /** One still picture; its file may vanish with the session until it is copied. */
  takePhoto: () => Promise<PhotoOutcome>;
}
