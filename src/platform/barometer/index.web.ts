import type { BarometerSensor } from "./types";

export type * from "./types";

/** Browsers tell no air pressure. */
export const barometerSensor: BarometerSensor = {
  isAvailable: async () => false,
  setIntervalMs: () => {},
  listen: () => () => {},
};
