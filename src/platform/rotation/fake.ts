import { fakeSensor } from "@/platform/fakeSensor";
import type { RotationVectorSample } from "./types";

export type * from "./types";

/** For tests: the result of a permission request. */
export const answer: { status?: "granted" | "denied" | "undetermined" } = {};

export const rotationSensor = Object.assign(fakeSensor<RotationVectorSample>(), {
  requestPermission: async () => answer,
});
