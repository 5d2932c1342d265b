import { useAppStore } from "@/store/appStore";
import { followRotation } from "./followRotation";
import { createUnwrapper, magneticHeading, toTrueHeading, trimHeading } from "./heading";
import type { RotationVectorSample } from "./rotationVector";

const INTERVAL_MS = 50;

let readers = 0;

/** True heading with the user's trim. Reads both settings for every sample, so that changes apply at once. */
export function deviceHeadingDeg(sample: RotationVectorSample): number {
  const { cachedDeclination, headingTrim } = useAppStore.getState();
  return trimHeading(toTrueHeading(magneticHeading(sample), cachedDeclination), headingTrim);
}

/** Calls `show` with the unwrapped heading of the device until it is stopped. */
export function followDeviceHeading(show: (headingDeg: number) => void): () => void {
  const unwrap = createUnwrapper();
  // A tag for each reader: two maps can be open, and closing one must not slow the other.
  const tag = `device-heading-cone-${++readers}`;
  return followRotation((sample) => show(unwrap(deviceHeadingDeg(sample))), {
    tag,
    intervalMs: INTERVAL_MS,
  });
}
