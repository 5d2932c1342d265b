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
}
