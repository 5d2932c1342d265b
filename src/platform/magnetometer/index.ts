import { Magnetometer, MagnetometerUncalibrated } from "expo-sensors";
import { expoSensor } from "@/platform/expoSensor";
import type { Magnetometers } from "./types";

export type * from "./types";

export const magnetometer: Magnetometers["magnetometer"] = expoSensor(Magnetometer);

export const uncalibratedMagnetometer: Magnetometers["uncalibratedMagnetometer"] =
  expoSensor(MagnetometerUncalibrated);
