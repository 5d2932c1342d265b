import { useAppStore } from "@/store/appStore";
import { followRotation } from "./followRotation";
import { createUnwrapper, magneticHeading, toTrueHeading, trimHeading } from "./heading";
import type { RotationVectorSample } from "./rotationVector";

const INTERVAL_MS = 50;

let readers = 0;

/** From true north, with the user's trim: a phone at rest turns with either setting. */
export function deviceHeadingDeg(sample: RotationVectorSample): number {
  const { cachedDeclination, headingTrim } = useAppStore.getState();
  return trimHeading(toTrueHeading(magneticHeading(sample), cachedDeclination), headingTrim);
}

/** Shows the device's heading, unwrapped, until it is stopped. */
export function followDeviceHeading(show: (headingDeg: number) => void): () => void {
  const unwrap = createUnwrapper();
  // Two maps may be open, one over the other: the upper one's end must not slow the lower one.
  const tag = `device-heading-cone-${++readers}`;
  return followRotation((sample) => show(unwrap(deviceHeadingDeg(sample))), {
    tag,
    intervalMs: INTERVAL_MS,
  });
}
