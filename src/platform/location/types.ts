/** Levels of the phone's location service; a finer one is the greater number. */
export const LocationAccuracy = { balanced: 3, high: 4, bestForNavigation: 6 } as const;
export type LocationAccuracy = (typeof LocationAccuracy)[keyof typeof LocationAccuracy];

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
  /** Least movement between two fixes; a phone that lies still is reported all the same, at least every ten seconds or so. */
  distanceIntervalM: number;
  /** Least time between two fixes. */
  timeIntervalMs: number;
}

export interface WatchListener {
  onFix: (fix: LocationFix) => void;
  onStarted?: () => void;
  /** The watch has ended or never began. A lost signal is no failure: the watch goes on. */
  onFailed?: (error: Error) => void;
}

export interface LocationPermission {
  status: "granted" | "denied" | "undetermined";
  canAskAgain: boolean;
  /** True for an approximate grant, null where the device doesn't tell. */
  coarse: boolean | null;
}

/** Only `requestPermission` ever opens a dialog. */
export interface LocationService {
  areServicesEnabled: () => Promise<boolean>;
  readPermission: () => Promise<LocationPermission>;
  requestPermission: () => Promise<LocationPermission>;
  /** Tells of a permission that changes while the app is in front, as a browser's can. */
  onPermissionChange: (listener: () => void) => () => void;
  getLastKnownPosition: () => Promise<LocationFix | null>;
  /** One fresh position. Fails without permission, or when none comes within half a minute. */
  getCurrentPosition: (accuracy: LocationAccuracy) => Promise<LocationFix>;
  /** Returns the watch's stop: valid at once, and nothing is reported after it. */
  watchPosition: (options: WatchOptions, listener: WatchListener) => () => void;
}
