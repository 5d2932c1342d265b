import { useEffect, useState } from "react";
import { followRotation } from "./followRotation";

/** The rotation vector's accuracy, 0 to 3; null while inactive or unknown. Sets no rate. */
export function useCompassAccuracy(active: boolean): number | null {
  const [accuracy, setAccuracy] = useState<number | null>(null);
  useEffect(() => {
    if (!active) return;
    const stop = followRotation((sample) => setAccuracy(sample.accuracy));
    return () => {
      stop();
      setAccuracy(null);
    };
  }, [active]);
  return accuracy;
}
