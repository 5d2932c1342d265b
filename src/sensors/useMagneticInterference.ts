import { useEffect, useState } from "react";
import { magnetometer } from "@/platform/magnetometer";
import { fieldStrength, isInterference } from "./magneticField";

/**
 * Whether the magnetic field is outside the normal or the given range; false while inactive. Requests
 * no update interval.
 */
export function useMagneticInterference(active: boolean, minUt?: number, maxUt?: number): boolean {
  const [isInterfered, setIsInterfered] = useState(false);
  useEffect(() => {
    if (!active) return;
    const end = magnetometer.listen((field) =>
      setIsInterfered(isInterference(fieldStrength(field), minUt, maxUt)),
    );
    return () => {
      end();
      setIsInterfered(false);
    };
  }, [active, minUt, maxUt]);
  return isInterfered;
}
