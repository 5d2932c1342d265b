export interface StepPermission {
  granted: boolean;
  canAskAgain: boolean;
  /** Nobody has been asked yet. */
  isUndecided?: boolean;
}

export interface Steps {
  /** Never fails: a question without an answer counts as no. */
  isStepCounterAvailable: () => Promise<boolean>;
  readStepPermission: () => Promise<StepPermission>;
  requestStepPermission: () => Promise<StepPermission>;
  /**
   * Tells the steps since the call, also those made while the app was away. Needs the permission.
   * Returns its stop.
   */
  countSteps: (onSteps: (steps: number) => void) => () => void;
}
