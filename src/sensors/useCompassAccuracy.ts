import { useEffect, useState } from "react";
import { followRotation } from "./followRotation";

/**
 * The compass's accuracy, 0 to 3; null while inactive or before the first sample, and where the
 * device doesn't tell it. Sets no update interval.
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
