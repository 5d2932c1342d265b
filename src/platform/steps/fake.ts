import type { StepPermission, Steps } from "./types";

export type * from "./types";

/** For tests: a phone's step counter, and what its user answers. */
export const pedometer = {
  isAvailable: true,
  permission: { granted: true, canAskAgain: true } as StepPermission,
  listeners: new Set<(steps: number) => void>(),
  walk(steps: number) {
    for (const listener of pedometer.listeners) listener(steps);
  },
};

export const isStepCounterAvailable: Steps["isStepCounterAvailable"] = async () =>
  pedometer.isAvailable;
export const readStepPermission: Steps["readStepPermission"] = async () => pedometer.permission;
export const requestStepPermission: Steps["requestStepPermission"] = async () =>
  pedometer.permission;
export const countSteps: Steps["countSteps"] = (onSteps) => {
  pedometer.listeners.add(onSteps);
  return () => pedometer.listeners.delete(onSteps);
};
