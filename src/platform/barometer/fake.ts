import { fakeSensor } from "@/platform/fakeSensor";
import type { AirPressure } from "./types";

export type * from "./types";

export const barometerSensor = fakeSensor<AirPressure>();
