import { fakeSensor } from "@/platform/fakeSensor";
import type { RotationVectorSample } from "./types";

export type * from "./types";

/** For tests: what the user or the device answers. */
export const answer: { status?: "granted" | "denied" | "undetermined" } = {};

export const rotationSensor = Object.assign(fakeSensor<RotationVectorSample>(), {
  requestPermission: async () => answer,
});
