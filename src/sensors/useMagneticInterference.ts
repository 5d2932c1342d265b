import { useEffect, useState } from "react";
import { magnetometer } from "@/platform/magnetometer";
import { fieldStrength, isInterference } from "./magneticField";

/** Whether the magnetic field is outside the normal range; false while inactive. Requests no update interval. */
export function useMagneticInterference(active: boolean): boolean {
  const [isInterfered, setIsInterfered] = useState(false);
  useEffect(() => {
    if (!active) return;
    const end = magnetometer.listen((field) =>
      setIsInterfered(isInterference(fieldStrength(field))),
    );
    return () => {
      end();
      setIsInterfered(false);
    };
  }, [active]);
  return isInterfered;
}
