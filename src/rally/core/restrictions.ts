import { useEffect, useState } from "react";
import { getNotificationPermissionState } from "@/location/background/notificationPermission";
import { onAppStateChange } from "@/platform/appState";
import { getBatteryRestriction } from "@/platform/power";

/** Calls `read` now and whenever the app comes back to the foreground: system settings change outside it. */
function onForeground(read: () => void): () => void {
  read();
  return onAppStateChange((state) => {
    if (state === "active") read();
  });
}

/** Whether the system restricts the app's work in the background. */
export function useBatteryOptimization() {
  const [restriction, setRestriction] = useState(getBatteryRestriction);
  const refresh = () => setRestriction(getBatteryRestriction());
  useEffect(() => onForeground(() => setRestriction(getBatteryRestriction())), []);
  return { restriction, optimized: restriction !== "ok", refresh };
}

export function useNotificationsBlocked(): boolean {
  const [isBlocked, setBlocked] = useState(false);
  useEffect(() => {
    let isGone = false;
    const stop = onForeground(() => {
      void getNotificationPermissionState().then((state) => {
        if (!isGone) setBlocked(state === "blocked");
      });
    });
    return () => {
      isGone = true;
      stop();
    };
  }, []);
  return isBlocked;
}
