import { browserSensor } from "@/platform/browserSensor";
import { shareSource, type SensorStream } from "@/platform/sensorStream";
import { attitudeFromAngles } from "./attitude";
import { withSimulation } from "./simulation";
import type { RotationSensor, RotationVectorSample } from "./types";

export type * from "./types";

/** Most browsers don't report the compass accuracy, so high is assumed. */
const ACCURACY = { accuracy: 3, isAccuracyAssumed: true };
/** Safari has only `deviceorientation`, and reports north in a separate property. */
const ANGLES_EVENT =
  "ondeviceorientationabsolute" in globalThis ? "deviceorientationabsolute" : "deviceorientation";
/** Timeout for the first reading: devices without the sensor send no angles, or empty ones. */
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

interface AnglesEvent extends DeviceOrientationEvent {
  /** Safari's heading, clockwise from magnetic north, and how many degrees it may be off. */
  webkitCompassHeading?: number;
  webkitCompassAccuracy?: number;
}

/** Largest errors in degrees for the accuracy levels 3, 2 and 1. */
const ACCURACY_DEG = [10, 20, 40];

function safariAccuracy(errorDeg: number) {
  const step = errorDeg < 0 ? -1 : ACCURACY_DEG.findIndex((limitDeg) => errorDeg <= limitDeg);
  return { accuracy: step < 0 ? 0 : 3 - step };
}

/**
 * Converts Safari's compass heading to the angle `alpha` of an orientation event. The heading is the direction in which
 * the phone's top edge would point if the phone were tilted back until it lies flat.
 */
function alphaFromHeading(headingDeg: number, betaRad: number, gammaRad: number): number {
  const { qz, qw } = attitudeFromAngles(0, betaRad, gammaRad, 0);
  return -headingDeg - (2 * Math.atan2(qz, qw)) / RAD_PER_DEG;
}

/**
 * Angle of the screen from the device's natural orientation. On iPads, Safari's `screen.orientation` counts from
 * landscape, but its sensors from portrait.
 */
const screenAngleDeg = () => window.orientation ?? screen.orientation.angle;

function followAngles(publish: (sample: RotationVectorSample) => void): () => void {
  const onAngles = (event: AnglesEvent) => {
    const { beta, gamma, webkitCompassHeading: headingDeg, webkitCompassAccuracy } = event;
    if (beta === null || gamma === null) return;
    const [b, c] = [beta * RAD_PER_DEG, gamma * RAD_PER_DEG];
    const isFromNorth = ANGLES_EVENT === "deviceorientationabsolute" || event.absolute;
    const ownAlpha = isFromNorth ? event.alpha : null;
    const alpha = headingDeg === undefined ? ownAlpha : alphaFromHeading(headingDeg, b, c);
    if (alpha === null) return;
    const quality =
      webkitCompassAccuracy === undefined ? ACCURACY : safariAccuracy(webkitCompassAccuracy);
    publish({ ...attitudeFromAngles(alpha * RAD_PER_DEG, b, c, screenAngleDeg()), ...quality });
  };
  window.addEventListener(ANGLES_EVENT, onAngles);
  return () => window.removeEventListener(ANGLES_EVENT, onAngles);
}

const anglesSource = shareSource(followAngles);

/** Fallback for browsers without `AbsoluteOrientationSensor`. */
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

/**
 * Chromium stops `AbsoluteOrientationSensor` while a visible page has no focus, as beside another app in
 * a split screen. The orientation event replaces it meanwhile.
 */
const quaternionsOrAngles: SensorStream<RotationVectorSample> = {
  ...shareSource<RotationVectorSample>((publish, intervalMs, lose) => {
    let stopAngles: (() => void) | null = null;
    const onFocusChange = () => {
      stopAngles?.();
      stopAngles = document.hasFocus() ? null : followAngles(publish);
    };
    onFocusChange();
    window.addEventListener("focus", onFocusChange);
    window.addEventListener("blur", onFocusChange);
    quaternions.setIntervalMs(intervalMs);
    const stopQuaternions = quaternions.listen((sample) => stopAngles ?? publish(sample), lose);
    return () => {
      window.removeEventListener("focus", onFocusChange);
      window.removeEventListener("blur", onFocusChange);
      stopAngles?.();
      stopQuaternions();
    };
  }),
  isAvailable: quaternions.isAvailable,
};

interface AskingEvent {
  requestPermission?: () => Promise<"granted" | "denied">;
}

/** Whether the user has blocked motion sensors for this page. Only Chrome reports it. */
async function isBlocked(): Promise<boolean> {
  const name = "accelerometer" as PermissionName;
  const permission = await navigator.permissions?.query({ name }).catch(() => null);
  return permission?.state === "denied";
}

/** Some browsers have a request for the permission; Safari's works only during a user gesture. */
async function requestPermission(): ReturnType<RotationSensor["requestPermission"]> {
  const event = (globalThis as { DeviceOrientationEvent?: AskingEvent }).DeviceOrientationEvent;
  if (!event?.requestPermission) return (await isBlocked()) ? { status: "denied" } : {};
  const status = await event.requestPermission().catch(() => "undetermined" as const);
  return { status };
}

export const rotationSensor: RotationSensor = withSimulation({
  ...("AbsoluteOrientationSensor" in globalThis ? quaternionsOrAngles : angles),
  // Browsers hide the magnetometer itself, and their orientation sensors are absolute.
  hasMagnetometer: async () => true,
  requestPermission,
});
