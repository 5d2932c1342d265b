/**
 * "restricted": the user has forbidden the app to work in the background. "optimized": the system
 * may put the app to sleep to save the battery. "ok": neither, or unknown.
 */
export type BatteryRestriction = "ok" | "optimized" | "restricted";

export interface PowerState {
  /** Whole percent. */
  level?: number;
  charging?: boolean;
}

export interface Power {
  getBatteryRestriction: () => BatteryRestriction;
  /** Opens the system's page or dialog that lifts it; resolves with false where there is none. */
  fixBatteryRestriction: (restriction: BatteryRestriction) => Promise<boolean>;
  /** Whether a charger is connected; null when unknown. */
  isPluggedIn: () => boolean | null;
  /** Leaves out what the device doesn't tell. Never fails. */
  readPower: () => Promise<PowerState>;
  /**
   * Reports whether the battery charges, now and at every change; never where that is unknown.
   * Returns the function that ends this.
   */
  watchCharging: (listener: (isCharging: boolean) => void) => () => void;
}
