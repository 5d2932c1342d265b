import { Pedometer } from "expo-sensors";
import type { StepPermission, Steps } from "./types";

export type * from "./types";

const REFUSED: StepPermission = { granted: false, canAskAgain: false };

export const isStepCounterAvailable: Steps["isStepCounterAvailable"] = () =>
  Pedometer.isAvailableAsync().catch(() => false);

export const readStepPermission: Steps["readStepPermission"] = () =>
  Pedometer.getPermissionsAsync().then(
    ({ granted, canAskAgain, status }) => ({
      granted,
      canAskAgain,
      isUndecided: status === "undetermined",
    }),
    () => REFUSED,
  );

export const requestStepPermission: Steps["requestStepPermission"] = () =>
  Pedometer.requestPermissionsAsync().catch(() => REFUSED);

/** The phone's own counter runs on while the app is away, and tells its sum on the return. */
export const countSteps: Steps["countSteps"] = (onSteps) => {
  const subscription = Pedometer.watchStepCount(({ steps }) => onSteps(steps));
  return () => subscription.remove();
};
