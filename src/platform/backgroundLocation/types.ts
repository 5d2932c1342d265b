import type { LocationAccuracy, LocationFix } from "@/platform/location/types";

export interface BackgroundUpdates {
  accuracy: LocationAccuracy;
  /** Least movement between two fixes. */
  distanceIntervalM: number;
  /** Least time between two fixes; absent where only distance counts. */
  timeIntervalMs?: number | undefined;
  pausesAutomatically: boolean;
  /** Whether positions end when the user swipes the app away. Only a task that starts heeds it. */
  endsWithApp: boolean;
  /** What the phone shows for as long as positions are taken. */
  notification: { title: string; body: string };
}

export type FixHandler = (fixes: LocationFix[]) => Promise<void>;

/** Positions that arrive while no screen is shown, each kind under the name of its task. */
export interface BackgroundLocation {
  /**
   * Says who takes the task's fixes. A phone starts the app without a screen to deliver some: this
   * has to run with the app's first code. A failed delivery is told to `onFailed`.
   */
  defineLocationTask: (task: string, onFixes: FixHandler, onFailed: (error: Error) => void) => void;
  /** Also true for a task that an earlier process has started. Never fails. */
  isLocationTaskRunning: (task: string) => Promise<boolean>;
  /**
   * A running task takes over the new wishes without a pause. Fails on a phone whose app is in the
   * background: the task then goes on as it was.
   */
  startLocationTask: (task: string, updates: BackgroundUpdates) => Promise<void>;
  stopLocationTask: (task: string) => Promise<void>;
  /**
   * Whether the phone runs the service that takes the positions; a registered task may have lost
   * it. Null when unknown.
   */
  isLocationServiceForeground: () => boolean | null;
  /** Whether positions end with the page, as in a browser. */
  ENDS_WITH_PAGE: boolean;
}
