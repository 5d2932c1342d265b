export interface StepPermission {
  granted: boolean;
  canAskAgain: boolean;
  /** The user hasn't been asked yet. */
  undetermined: boolean;
}

export interface StepReading {
  steps: number;
  /** How many data points it was summed from. */
  points: number;
}

/** Google Play services record the steps of an app that has subscribed, and keep them for ten days. */
export interface StepRecording {
  isAvailable: () => Promise<boolean>;
  /** Whether Play services hold the permission to count steps, which is apart from the app's. */
  playServicesCanRecord: () => boolean;
  /** Fails with the code "E_PLAY_SERVICES_PERMISSION" where they don't hold it. */
  subscribe: () => Promise<void>;
  readSteps: (fromMs: number, toMs: number) => Promise<number>;
  /** The data points as recorded, and their sum as Play services make it; null for a failed read. */
  readStepsDebug: (
    fromMs: number,
    toMs: number,
  ) => Promise<{ raw: StepReading | null; aggregate: StepReading | null }>;
  /** Resolves with false when the page can't be opened. */
  openPlayServicesSettings: () => Promise<boolean>;
}

export interface Steps {
  /** Never fails: without an answer, nothing is granted. */
  readPedometerPermission: () => Promise<StepPermission>;
  requestPedometerPermission: () => Promise<StepPermission>;
  /**
   * Tells the steps since the call. Those made in the background are told at the return to the app.
   * Needs the permission. Returns the function that ends this.
   */
  countSteps: (onSteps: (steps: number) => void) => () => void;
  /** Null on a device that keeps no history of steps. */
  stepRecording: StepRecording | null;
}
