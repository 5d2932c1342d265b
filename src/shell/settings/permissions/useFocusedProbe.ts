import { useIsFocused } from "expo-router/react-navigation";
import { useEffect, useState } from "react";
import { onAppStateChange } from "@/platform/appState";
import type { PermissionHealth } from "./health";

/**
 * Asks whenever the screen comes into view, and when the app does: the phone's settings lie outside
 * it. The probe must be the same function each time.
 */
export function useFocusedProbe(probe: () => Promise<PermissionHealth>): PermissionHealth {
  const isFocused = useIsFocused();
  const [health, setHealth] = useState<PermissionHealth>("checking");
  useEffect(() => {
    if (!isFocused) return;
    let isGone = false;
    const tell = (found: PermissionHealth) => {
      if (!isGone) setHealth(found);
    };
    const look = () => void probe().then(tell, () => tell("problem"));
    look();
    const stop = onAppStateChange((state) => {
      if (state === "active") look();
    });
    return () => {
      isGone = true;
      stop();
    };
  }, [isFocused, probe]);
  return health;
}
