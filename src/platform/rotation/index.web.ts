import { browserSensor } from "@/platform/browserSensor";
import { shareSource, type SensorStream } from "@/platform/sensorStream";
import { attitudeFromAngles } from "./attitude";
import type { RotationSensor, RotationVectorSample } from "./types";

export type * from "./types";

/** Browsers don't tell how well the compass is calibrated. */
const ACCURACY = { accuracy: 3, isAccuracyAssumed: true };
const ANGLES_EVENT = "deviceorientationabsolute";
/** A machine without the sensor sends no angles at all, or empty ones. */
const FIRST_ANGLES_TIMEOUT_MS = 1000;
const RAD_PER_DEG = Math.PI / 180;

const quaternions = browserSensor<{ quaternion: number[] | null }, RotationVectorSample>(
  "AbsoluteOrientationSensor",
  ({ quaternion }) => {
    if (!quaternion) return null;
    const [qx, qy, qz, qw] = quaternion as [number, number, number, number];
    return { qx, qy, qz, qw, ...ACCURACY };
  },
  { referenceFrame: "screen" },
);

function followAngles(publish: (sample: RotationVectorSample) => void): () => void {
  const hear = ({ alpha, beta, gamma }: DeviceOrientationEvent) => {
    if (alpha === null || beta === null || gamma === null) return;
    const [a, b, c] = [alpha * RAD_PER_DEG, beta * RAD_PER_DEG, gamma * RAD_PER_DEG];
    publish({ ...attitudeFromAngles(a, b, c, screen.orientation.angle), ...ACCURACY });
  };
  window.addEventListener(ANGLES_EVENT, hear);
  return () => window.removeEventListener(ANGLES_EVENT, hear);
}

const anglesSource = shareSource(followAngles);

/** For browsers without the sensor above. */
const angles: SensorStream<RotationVectorSample> = {
  ...anglesSource,
  isAvailable: () =>
    new Promise((resolve) => {
      const settle = (works: boolean) => {
        clearTimeout(timer);
        leave();
        resolve(works);
      };
      const timer = setTimeout(settle, FIRST_ANGLES_TIMEOUT_MS, false);
      const leave = anglesSource.listen(() => settle(true));
    }),
};

export const rotationSensor: RotationSensor = {
  ...("AbsoluteOrientationSensor" in globalThis ? quaternions : angles),
  requestPermission: async () => ({}),
};
