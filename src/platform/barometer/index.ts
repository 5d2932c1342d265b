import { Barometer } from "expo-sensors";
import { expoSensor } from "@/platform/expoSensor";
import type { BarometerSensor } from "./types";

export type * from "./types";

export const barometerSensor: BarometerSensor = expoSensor(Barometer);
