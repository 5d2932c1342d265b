import { useIsFocused } from "expo-router/react-navigation";
import { useEffect, useState } from "react";
import { onAppStateChange } from "@/platform/appState";
import type { PermissionHealth } from "./health";

/**
 * Runs a probe when the screen gains focus and when the app returns to the foreground, for example from
 * the system's settings. The probe must be the same function in every render.
 */
export function useFocusedProbe(probe: () => Promise<PermissionHealth>): PermissionHealth {
  const isFocused = useIsFocused();
  const [health, setHealth] = useState<PermissionHealth>("checking");
  useEffect(() => {
    if (!isFocused) return;
    let isStopped = false;
    const tell = (found: PermissionHealth) => {
      if (!isStopped) setHealth(found);
    };
    const look = () => void probe().then(tell, () => tell("problem"));
    look();
    const stop = onAppStateChange((state) => {
      if (state === "active") look();
    });
    return () => {
      isStopped = true;
      stop();
    };
  }, [isFocused, probe]);
  return health;
}
