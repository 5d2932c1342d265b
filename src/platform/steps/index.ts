import { requireOptionalNativeModule } from "expo";
import { startActivityAsync } from "expo-intent-launcher";
import { Pedometer } from "expo-sensors";
import type { StepPermission, StepReading, StepRecording, Steps } from "./types";

export type * from "./types";

const NOTHING_GRANTED: StepPermission = { granted: false, canAskAgain: false, undetermined: false };

type Answer = Awaited<ReturnType<typeof Pedometer.getPermissionsAsync>>;

const permissionOf = ({ granted, canAskAgain, status }: Answer): StepPermission => ({
  granted,
  canAskAgain,
  undetermined: status === "undetermined",
});

export const readPedometerPermission: Steps["readPedometerPermission"] = () =>
  Pedometer.getPermissionsAsync().then(permissionOf, () => NOTHING_GRANTED);

export const requestPedometerPermission: Steps["requestPedometerPermission"] = () =>
  Pedometer.requestPermissionsAsync().then(permissionOf, () => NOTHING_GRANTED);

export const countSteps: Steps["countSteps"] = (onSteps) => {
  const subscription = Pedometer.watchStepCount(({ steps }) => onSteps(steps));
  return () => subscription.remove();
};

interface StepHistoryModule extends Pick<
  StepRecording,
  "isAvailable" | "playServicesCanRecord" | "subscribe"
> {
  read: (fromMs: number, toMs: number, isAggregate: boolean) => Promise<StepReading>;
}

/** From modules/phone. No published package reads the steps that Play services record. */
const phone = requireOptionalNativeModule<StepHistoryModule>("PellmoraStepHistory");

const openPlayServicesSettings = () =>
  startActivityAsync("android.settings.APPLICATION_DETAILS_SETTINGS", {
    data: "package:com.google.android.gms",
  }).then(
    () => true,
    () => false,
  );

export const stepRecording: Steps["stepRecording"] = phone && {
  isAvailable: () => phone.isAvailable(),
  playServicesCanRecord: () => phone.playServicesCanRecord(),
  subscribe: () => phone.subscribe(),
  // Play services reject an empty time range.
  readSteps: async (fromMs, toMs) =>
    toMs > fromMs ? (await phone.read(fromMs, toMs, true)).steps : 0,
  async readStepsDebug(fromMs, toMs) {
    const [raw, aggregate] = await Promise.all(
      [false, true].map((isAggregate) => phone.read(fromMs, toMs, isAggregate).catch(() => null)),
    );
    return { raw: raw ?? null, aggregate: aggregate ?? null };
  },
  openPlayServicesSettings,
};
