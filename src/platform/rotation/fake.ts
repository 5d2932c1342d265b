import { fakeSensor } from "@/platform/fakeSensor";
import type { RotationVectorSample } from "./types";

export type * from "./types";

/** For tests: the device's magnetometer. */
export const magnetic = { isPresent: true };

/** For tests: the result of a permission request. */
export const answer: { status?: "granted" | "denied" | "undetermined" } = {};

export const rotationSensor = Object.assign(fakeSensor<RotationVectorSample>(), {
  hasMagnetometer: async () => magnetic.isPresent,
  requestPermission: async () => answer,
});
