/** Whether the phone holds back the app's work while no screen is shown. */
export type BatteryRestriction = "ok" | "optimized";

export interface PowerState {
  /** Whole percent. */
  level?: number;
  charging?: boolean;
  restriction: BatteryRestriction;
}

export interface Power {
  /** Leaves out what the device doesn't tell. Never fails. */
  readPower: () => Promise<PowerState>;
  /**
   * Tells whether the battery charges, now and at every change; nothing where nobody knows. Returns
   * the function that ends this.
   */
  watchCharging: (listener: (isCharging: boolean) => void) => () => void;
  /** Opens the system's question whether the app may go on in the background. */
  liftRestriction: () => Promise<void>;
}
