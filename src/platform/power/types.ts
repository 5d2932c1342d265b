/**
 * "restricted": the user has forbidden the app to work in the background. "optimized": the system
 * may put the app to sleep to save the battery. "ok": neither, or unknown.
 */
export type BatteryRestriction = "ok" | "optimized" | "restricted";

export interface PowerState {
  /** Battery level in whole percent. */
  level?: number;
  charging?: boolean;
}

export interface Power {
  getBatteryRestriction: () => BatteryRestriction;
  /** Whether the restriction is anything but "ok". */
  isBatteryOptimized: () => boolean;
  /**
   * Whether the battery saver is on and stops positions while the screen is off, also those of a
   * foreground service.
   */
  isLocationOffWithScreen: () => boolean;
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
