import { fakeSensor } from "@/platform/fakeSensor";
import type { MagneticField } from "./types";

export type * from "./types";

export const magnetometer = fakeSensor<MagneticField>();
export const uncalibratedMagnetometer = fakeSensor<MagneticField>();
