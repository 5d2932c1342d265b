import { requireOptionalNativeModule } from "expo";
import { getAppState } from "@/platform/appState";
import { magnetometer } from "@/platform/magnetometer";
import { shareSource } from "@/platform/sensorStream";
import { attitudeOfScreen } from "./attitude";
import { withSimulation } from "./simulation";
import type { Quaternion, RotationSensor, RotationVectorSample } from "./types";

export type * from "./types";

interface Reading extends Quaternion {
  accuracy: number;
  screenAngleDeg: number;
}

interface RotationVectorModule {
  isAvailable: () => boolean;
  setUpdateInterval: (intervalMs: number) => void;
  addListener: (
    event: "onRotationVector",
    listener: (reading: Reading) => void,
  ) => { remove: () => void };
}

/** From modules/phone. Published packages need a gyroscope and don't report the accuracy. */
const phone = requireOptionalNativeModule<RotationVectorModule>("PellmoraRotationVector");

/** Time without a reading after which the sensor counts as lost. */
const SILENCE_MS = 2000;

function follow(
  publish: (sample: RotationVectorSample) => void,
  _intervalMs: number,
  lose: () => void,
): () => void {
  let isSilent = false;
  const subscription = phone?.addListener("onRotationVector", ({ screenAngleDeg, ...reading }) => {
    isSilent = false;
    publish({ ...attitudeOfScreen(reading, screenAngleDeg), accuracy: reading.accuracy });
  });
  // Android's "Sensors off" switch stops the readings without an event.
  const timer = setInterval(() => {
    const isActive = getAppState() === "active";
    if (isSilent && isActive) lose();
    isSilent = isActive;
  }, SILENCE_MS);
  return () => {
    clearInterval(timer);
    subscription?.remove();
  };
}

export const rotationSensor: RotationSensor = withSimulation({
  listen: shareSource(follow).listen,
  setIntervalMs: (intervalMs) => phone?.setUpdateInterval(intervalMs),
  isAvailable: async () => phone?.isAvailable() ?? false,
  hasMagnetometer: () => magnetometer.isAvailable(),
  requestPermission: async () => ({}),
});
