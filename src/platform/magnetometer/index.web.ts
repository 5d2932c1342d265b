import { browserSensor } from "@/platform/browserSensor";
import type { MagneticField, Magnetometers } from "./types";

export type * from "./types";

const fieldOf = ({ x, y, z }: MagneticField): MagneticField => ({ x, y, z });

export const magnetometer: Magnetometers["magnetometer"] = browserSensor("Magnetometer", fieldOf);

export const uncalibratedMagnetometer: Magnetometers["uncalibratedMagnetometer"] = browserSensor(
  "UncalibratedMagnetometer",
  fieldOf,
);
