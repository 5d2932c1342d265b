import { useAppStore } from "@/store/appStore";
import { followRotation } from "./followRotation";
import { createUnwrapper, magneticHeading, toTrueHeading, trimHeading } from "./heading";

const INTERVAL_MS = 50;

let readers = 0;

/** Shows the true heading with the user's trim, in degrees and unwrapped, until it is stopped. */
export function followDeviceHeading(show: (headingDeg: number) => void): () => void {
  const unwrap = createUnwrapper();
  // Two maps may be open, one over the other: the upper one's end must not slow the lower one.
  const tag = `device-heading-cone-${++readers}`;
  return followRotation(
    (sample) => {
      const { cachedDeclination, headingTrim } = useAppStore.getState();
      const trueDeg = toTrueHeading(magneticHeading(sample), cachedDeclination);
      show(unwrap(trimHeading(trueDeg, headingTrim)));
    },
    { tag, intervalMs: INTERVAL_MS },
  );
}
