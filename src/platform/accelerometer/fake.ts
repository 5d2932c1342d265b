import { fakeSensor } from "@/platform/fakeSensor";
import type { Acceleration } from "./types";

export type * from "./types";

export const accelerometer = fakeSensor<Acceleration>();
