import { useEffect, useState } from "react";
import { onAppStateChange } from "@/platform/appState";
import { areNotificationsAllowed } from "@/platform/notifications";
import { type BatteryRestriction, readPower } from "@/platform/power";
import { useAppStore } from "@/store/appStore";

/** What only the system's settings change: read again whenever one comes back to the app. */
function useSystemSetting<Value>(read: () => Promise<Value>, first: Value): Value {
  const [value, setValue] = useState(first);
  useEffect(() => {
    let isOver = false;
    const update = () =>
      void read().then((next) => {
        if (!isOver) setValue(next);
      });
    update();
    const stopListening = onAppStateChange((state) => {
      if (state === "active") update();
    });
    return () => {
      isOver = true;
      stopListening();
    };
  }, [read]);
  return value;
}

const readRestriction = async () => (await readPower()).restriction;

/** Whether the system may put the app to sleep in a pocket. */
export const useBatteryRestriction = (): BatteryRestriction =>
  useSystemSetting(readRestriction, "ok");

/** Whoever was never asked can still be. */
const areNotificationsRefused = async () =>
  !(await areNotificationsAllowed()) && useAppStore.getState().notificationPermissionAsked;

export const useNotificationsRefused = (): boolean =>
  useSystemSetting(areNotificationsRefused, false);
