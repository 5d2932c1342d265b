import type { LocationAccuracy, LocationFix } from "@/platform/location/types";

export interface BackgroundUpdates {
  accuracy: LocationAccuracy;
  /** Minimum distance between two fixes. */
  distanceIntervalM: number;
  /** Minimum time between two fixes; absent if only distance counts. */
  timeIntervalMs?: number | undefined;
  pausesAutomatically: boolean;
  /** Whether updates stop when the user swipes the app away. Has no effect on a running task. */
  endsWithApp: boolean;
  /** Notification shown while updates run. */
  notification: { title: string; body: string };
}

export type FixHandler = (fixes: LocationFix[]) => Promise<void>;

/** Background location updates, delivered to named tasks. */
export interface BackgroundLocation {
  /**
   * Registers the handlers of a task. Must run when the app's code loads, since the system can
   * start the app without a screen to deliver fixes. `onFailed` receives delivery errors.
   */
  defineLocationTask: (task: string, onFixes: FixHandler, onFailed: (error: Error) => void) => void;
  /** Also true for a task that an earlier process has started. Never fails. */
  isLocationTaskRunning: (task: string) => Promise<boolean>;
  /**
   * Starts the task, or updates the options of a running one without interruption. Fails on a phone
   * while the app is in the background; a running task then keeps its old options.
   */
  startLocationTask: (task: string, updates: BackgroundUpdates) => Promise<void>;
  stopLocationTask: (task: string) => Promise<void>;
  /**
   * Whether the location foreground service is running; it can be gone while the task is still
   * registered. Null if unknown, or if the task needs none.
   */
  isLocationServiceForeground: () => boolean | null;
  /** Whether updates stop when the page is closed, as in a browser. */
  ENDS_WITH_PAGE: boolean;
}
