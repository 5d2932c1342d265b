export interface StepPermission {
  granted: boolean;
  canAskAgain: boolean;
  /** The user hasn't been asked yet. */
  undetermined: boolean;
}

export interface StepReading {
  steps: number;
  /** Number of data points that were summed. */
  points: number;
}

/** Google Play services record the steps of an app that has subscribed, and keep them for ten days. */
export interface StepRecording {
  isAvailable: () => Promise<boolean>;
  /** Whether Play services have their own permission to count steps, separate from the app's. */
  playServicesCanRecord: () => boolean;
  /** Fails with the code "E_PLAY_SERVICES_PERMISSION" if Play services lack that permission. */
  subscribe: () => Promise<void>;
  readSteps: (fromMs: number, toMs: number) => Promise<number>;
  /** Sums of the raw data points and of Play services' own totals; null for a failed read. */
  readStepsDebug: (
    fromMs: number,
    toMs: number,
  ) => Promise<{ raw: StepReading | null; aggregate: StepReading | null }>;
  /** Resolves with false when the page can't be opened. */
  openPlayServicesSettings: () => Promise<boolean>;
}

export interface Steps {
  /** Never fails: after an error, nothing is granted. */
  readPedometerPermission: () => Promise<StepPermission>;
  requestPedometerPermission: () => Promise<StepPermission>;
  /**
   * Reports the steps since the call; those made in the background are reported when the app
   * returns to the foreground. Needs the permission. Returns a function to unsubscribe.
   */
  countSteps: (onSteps: (steps: number) => void) => () => void;
  /** Null if the device keeps no step history. */
  stepRecording: StepRecording | null;
}
