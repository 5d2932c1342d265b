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
  /**
   * Takes one photo. Its file is temporary and must be copied to be kept. `beforeOpening` runs once the
   * camera is allowed: the system may end the app's process while the camera is open.
   */
  takePhoto: (beforeOpening?: () => Promise<void>) => Promise<PhotoOutcome>;
  /**
   * A photo taken since that time whose result never came, because the process or the window had ended.
   * If there is none, returns `replacedUri`, the photo that the user was replacing; undefined if that is lost.
   */
  findLostPhoto: (sinceMs: number, replacedUri?: string | null) => string | null | undefined;
}
