/**
 * "restricted": the user has forbidden the app to work in the background. "saver": the battery saver
 * stops positions while the screen is off, also those of a foreground service. "optimized": the
 * system may put the app to sleep to save the battery.
 */
export type BatteryProblem = "restricted" | "saver" | "optimized";

/** "ok": no problem, or unknown. */
export type BatteryRestriction = BatteryProblem | "ok";

export interface PowerState {
  /** Battery level in whole percent. */
  level?: number;
  charging?: boolean;
}

export interface Power {
  /** All current problems, the worst first. */
  getBatteryProblems: () => BatteryProblem[];
  /** The worst problem. */
  getBatteryRestriction: () => BatteryRestriction;
  /** Whether the restriction is anything but "ok". */
  isBatteryOptimized: () => boolean;
  /**
   * Opens the system page or dialog to lift the restriction; resolves with false if there is none.
   */
  fixBatteryRestriction: (restriction: BatteryRestriction) => Promise<boolean>;
  /** Whether a charger is connected; null when unknown. */
  isPluggedIn: () => boolean | null;
  /** Reads the battery level and charging state; unknown values are omitted. Never fails. */
  readPower: () => Promise<PowerState>;
  /**
   * Reports whether the battery is charging, now and at every change; never if unknown. Returns a
   * function to unsubscribe.
   */
  watchCharging: (listener: (isCharging: boolean) => void) => () => void;
}
