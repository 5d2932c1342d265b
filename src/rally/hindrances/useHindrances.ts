import { useEffect, useState } from "react";
import { onAppStateChange } from "@/platform/appState";
import { areNotificationsAllowed } from "@/platform/notifications";
import { getBatteryRestriction } from "@/platform/power";
import { useAppStore } from "@/store/appStore";

/** Reads a system setting now and at each return to the app, since it changes outside it. */
function onReturn(read: () => void): () => void {
  read();
  return onAppStateChange((state) => {
    if (state === "active") read();
  });
}

/** Whether the system holds back the app's work in the background. */
export function useBatteryOptimization() {
  const [restriction, setRestriction] = useState(getBatteryRestriction);
  const refresh = () => setRestriction(getBatteryRestriction());
  useEffect(() => onReturn(() => setRestriction(getBatteryRestriction())), []);
  return { restriction, optimized: restriction !== "ok", refresh };
}

/** Refused, rather than never asked for. */
const areNotificationsBlocked = async () =>
  !(await areNotificationsAllowed()) && useAppStore.getState().notificationPermissionAsked;

export function useNotificationsBlocked(): boolean {
  const [isBlocked, setBlocked] = useState(false);
  useEffect(() => {
    let isGone = false;
    const stop = onReturn(() => {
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
