import { browserSensor } from "@/platform/browserSensor";
import type { Acceleration, Accelerometer } from "./types";

export type * from "./types";

const GRAVITY_MPS2 = 9.80665;

export const accelerometer: Accelerometer["accelerometer"] = browserSensor(
  "Accelerometer",
  ({ x, y, z }: Acceleration) => ({
    x: x / GRAVITY_MPS2,
    y: y / GRAVITY_MPS2,
    z: z / GRAVITY_MPS2,
  }),
);
