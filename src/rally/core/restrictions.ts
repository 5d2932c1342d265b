import { useEffect, useState } from "react";
import { onAppStateChange } from "@/platform/appState";
import { areNotificationsAllowed } from "@/platform/notifications";
import { getBatteryRestriction } from "@/platform/power";
import { useAppStore } from "@/store/appStore";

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

/** Not allowed though the app has asked for it. */
const areNotificationsBlocked = async () =>
  !(await areNotificationsAllowed()) && useAppStore.getState().notificationPermissionAsked;

export function useNotificationsBlocked(): boolean {
  const [isBlocked, setBlocked] = useState(false);
  useEffect(() => {
    let isGone = false;
    const stop = onForeground(() => {
      void areNotificationsBlocked().then((next) => {
        if (!isGone) setBlocked(next);
      });
    });
    return () => {
      isGone = true;
      stop();
    };
  }, []);
  return isBlocked;
}
