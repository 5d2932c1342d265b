import { useEffect, useState } from "react";
import { magnetometer } from "@/platform/magnetometer";
import { fieldStrength, isInterference } from "./magneticField";

/** Whether the field's strength lies outside the Earth's, while active. Sets no rate. */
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
