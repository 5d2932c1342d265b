import type { Steps } from "./types";

export type * from "./types";

/** Browsers have no pedometer. */
export const stepRecording: Steps["stepRecording"] = null;
export const readPedometerPermission: Steps["readPedometerPermission"] = async () => ({
  granted: false,
  canAskAgain: false,
  undetermined: false,
});
export const requestPedometerPermission: Steps["requestPedometerPermission"] =
  readPedometerPermission;
export const countSteps: Steps["countSteps"] = () => () => {};
