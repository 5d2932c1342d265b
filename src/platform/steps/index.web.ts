import type { Steps } from "./types";

export type * from "./types";

/** Browsers count no steps. */
export const isStepCounterAvailable: Steps["isStepCounterAvailable"] = async () => false;
export const readStepPermission: Steps["readStepPermission"] = async () => ({
  granted: false,
  canAskAgain: false,
});
export const requestStepPermission: Steps["requestStepPermission"] = readStepPermission;
export const countSteps: Steps["countSteps"] = () => () => {};
