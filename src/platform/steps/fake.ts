import type { StepPermission, StepRecording, Steps } from "./types";

export type * from "./types";

interface FakePhone extends StepRecording {
  permission: StepPermission;
  /** Time of each step. */
  stepTimes: number[];
  /** Listeners of `countSteps`. */
  counters: Set<(steps: number) => void>;
  subscribedAt: number[];
}

/** For tests: a phone's permission, its Play services and the steps that they have recorded. */
export const phone: FakePhone = {
  permission: { granted: true, canAskAgain: true, undetermined: false },
  stepTimes: [],
  counters: new Set(),
  subscribedAt: [],
  isAvailable: async () => true,
  playServicesCanRecord: () => true,
  subscribe: async () => void phone.subscribedAt.push(Date.now()),
  readSteps: async (fromMs, toMs) =>
    phone.stepTimes.filter((time) => time >= fromMs && time <= toMs).length,
  async readStepsDebug(fromMs, toMs) {
    const steps = await phone.readSteps(fromMs, toMs);
    return { raw: { steps, points: 2 }, aggregate: null };
  },
  openPlayServicesSettings: async () => true,
};

export const stepRecording: Steps["stepRecording"] = phone;
export const readPedometerPermission: Steps["readPedometerPermission"] = async () =>
  phone.permission;
export const requestPedometerPermission: Steps["requestPedometerPermission"] =
  readPedometerPermission;
export const countSteps: Steps["countSteps"] = (onSteps) => {
  phone.counters.add(onSteps);
  return () => phone.counters.delete(onSteps);
};
