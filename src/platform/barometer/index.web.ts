import type { BarometerSensor } from "./types";

export type * from "./types";

/** Browsers have no barometer API. */
export const barometerSensor: BarometerSensor = {
  isAvailable: async () => false,
  setIntervalMs: () => {},
  listen: () => () => {},
};
