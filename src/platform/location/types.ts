/** Accuracy levels of the phone's location service; a higher number is more accurate. */
export const LocationAccuracy = { balanced: 3, high: 4, bestForNavigation: 6 } as const;
export type LocationAccuracy = (typeof LocationAccuracy)[keyof typeof LocationAccuracy];

/** Walking speed, assumed when the speed is unknown. */
export const WALKING_MPS = 1.4;

/** One position as the device reports it, in metres, degrees and metres per second. */
export interface LocationFix {
  coords: {
    latitude: number;
    longitude: number;
    accuracy?: number | null;
    altitude?: number | null;
    altitudeAccuracy?: number | null;
    /** Course over ground; some devices report an unknown one as negative. */
    heading?: number | null;
    speed?: number | null;
    speedAccuracy?: number | null;
    courseAccuracy?: number | null;
  };
  /** Time of the fix, ms since the epoch. */
  timestamp: number;
  mocked?: boolean;
}

export interface WatchOptions {
  accuracy: LocationAccuracy;
  /** Minimum distance between two fixes. A phone at rest still reports about every ten seconds. */
  distanceIntervalM: number;
  /** Minimum time between two fixes. */
  timeIntervalMs: number;
}

export interface WatchListener {
  onFix: (fix: LocationFix) => void;
  onStarted?: () => void;
  /** The watch has ended or could not start. Not called for a lost signal: the watch continues. */
  onFailed?: (error: Error) => void;
}

export interface LocationPermission {
  status: "granted" | "denied" | "undetermined";
  canAskAgain: boolean;
  /** True for an approximate grant, null if unknown. */
  coarse: boolean | null;
}

/** Only `requestPermission` ever opens a dialog. */
export interface LocationService {
  areServicesEnabled: () => Promise<boolean>;
  readPermission: () => Promise<LocationPermission>;
  requestPermission: () => Promise<LocationPermission>;
  /** Notifies of permission changes while the app is in the foreground; browsers only. */
  onPermissionChange: (listener: () => void) => () => void;
  /**
   * Whether a position of this accuracy means that the user allows only approximate ones. Always false on
   * phones, where the permission says so.
   */
  looksApproximate: (accuracyM: number | null) => boolean;
  getLastKnownPosition: () => Promise<LocationFix | null>;
  /** One fresh position. Fails without permission, or when none comes within half a minute. */
  getCurrentPosition: (accuracy: LocationAccuracy) => Promise<LocationFix>;
  /** Returns a function that stops the watch, even before it has started. No callbacks follow. */
  watchPosition: (options: WatchOptions, listener: WatchListener) => () => void;
}
