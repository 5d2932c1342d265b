import { Accelerometer as ExpoAccelerometer } from "expo-sensors";
import { expoSensor } from "@/platform/expoSensor";
import type { Accelerometer } from "./types";

export type * from "./types";

export const accelerometer: Accelerometer["accelerometer"] = expoSensor(ExpoAccelerometer);
