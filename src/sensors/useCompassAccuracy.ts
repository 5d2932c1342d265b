import { useEffect, useState } from "react";
import { followRotation } from "./followRotation";

/**
 * Accuracy of the compass, 0 to 3; null while inactive, before the first sample and if the device
 * doesn't report it. Requests no update interval.
 */
export function useCompassAccuracy(active: boolean): number | null {
  const [accuracy, setAccuracy] = useState<number | null>(null);
  useEffect(() => {
    if (!active) return;
    const stop = followRotation((sample) =>
      setAccuracy(sample.isAccuracyAssumed ? null : sample.accuracy),
    );
    return () => {
      stop();
      setAccuracy(null);
    };
  }, [active]);
  return accuracy;
}
